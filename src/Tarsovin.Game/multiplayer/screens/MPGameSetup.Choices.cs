/*
 * Turns clicks and typing into a new animal, difficulty or operation name, and shows the values of
 * both players. The step and word methods work out a value and hand over to a LockIn method, which
 * stores it, tells the other player and raises an event for the screens. The Show methods go the
 * other way and copy the current state into the widgets. Co-op and versus use separate settings
 * for difficulty and name, so most paths branch on IsCoop.
 */
namespace vantor.menu;

// The choice of the animal, the name and the difficulty. Each change is saved in the settings and sent to the other
// player.
public partial class MPGameSetup
{
    /// <summary>
    /// Difficulties count from 0, so the number of them is the last one plus 1.
    /// </summary>
    const int Difficulties = Difficulty.MegaBrutal + 1;

    /// <summary>
    /// Whether the player chooses the left word of a co-op operation's name. The host does, and so does a player who is
    /// still alone. The guest chooses the right one.
    /// </summary>
    bool leftName => network.isHosting || !multiplayer.HasBothPlayers;

    public void NextAnimal() => StepAnimal(1);

    public void PreviousAnimal() => StepAnimal(-1);

    public void NextDifficulty()
    {
        if (IsCoop)
            StepDifficulty(1);
        else
            NextTier();
    }

    public void PreviousDifficulty()
    {
        if (IsCoop)
            StepDifficulty(-1);
        else
            PreviousTier();
    }

    public void NextTier() => StepTier(1);

    public void PreviousTier() => StepTier(-1);

    public void GoRandomName() => SetWord(operationNameInput, multiplayer.RandomWord(leftName));

    public void GoRandomNameLeft() => SetWord(leftOperationNameInput, multiplayer.RandomWord(left: true));

    public void GoRandomNameRight() => SetWord(rightOperationNameInput, multiplayer.RandomWord(left: false));

    /// <summary>
    /// Runs on each change while the player types and merely cleans the text. Saving and sending
    /// wait for the end of the edit.
    /// </summary>
    public void GoNameChange() => Clean(operationNameInput);

    public void GoNameChangeLeft() => Clean(leftOperationNameInput);

    public void GoNameChangeRight() => Clean(rightOperationNameInput);

    public void GoNameChangeEnd() => EndEdit(operationNameInput, leftName);

    public void GoLeftNameChangeEnd() => EndEdit(leftOperationNameInput, left: true);

    public void GoRightNameChangeEnd() => EndEdit(rightOperationNameInput, left: false);

    /// <summary>
    /// Writes without notifying, because the field's Changed event leads here and would otherwise
    /// be raised again by the cleaned text.
    /// </summary>
    static void Clean(TextField field) => field.SetWithoutNotify(DozorMultiplayerController.CleanWord(field.Text));

    // The screen is also refreshed when the other player changes something. Do not overwrite what this player is
    // typing.
    static void ShowWord(TextField field, string word)
    {
        if (!field.IsFocused)
            field.SetWithoutNotify(word);
    }

    void ShowAnimals()
    {
        localAnimalImage.Picture = Animal.Own.LoadSprite();
        opponentAnimalImage.Picture = (multiplayer.opponentAnimal ?? Animal.defaultAnimal).LoadSprite();
        opponentAnimalImage.Mirror(!IsCoop);
    }

    void StepAnimal(int step)
    {
        int index = Animal.Own.ComputeIndex();
        // Moves at least once and passes over the opponent's animal. Adding the length keeps the
        // index from going negative: with 10 animals, a step of -1 from 0 gives (0 - 1 + 10) % 10
        // = 9. If the opponent has 9, the loop goes on to 8.
        do index = (index + step + Animal.All.Length) % Animal.All.Length;
        while (index == Other.animalIndex);
        LockInAnimal(index);
    }

    void LockInAnimal(int index)
    {
        settings.multiplayerAnimal = index;
        settings.Save();
        multiplayer.SendOpponentMyAnimal();
        multiplayer.animalChange?.Invoke();
    }

    /// <summary>
    /// Changes the animal if both players have the same. They look for another in opposite directions, because both
    /// notice it at the same time.
    /// </summary>
    void StepAsideFromOpponentsAnimal()
    {
        if (Animal.Own.ComputeIndex() == Other.animalIndex)
            StepAnimal(network.isHosting ? 1 : -1);
    }

    void ShowDifficulties()
    {
        localDifficultyLabel.English = IsCoop || lobby.isFriendsOnly ? "Select your Difficulty" : "Difficulty";
        if (IsCoop)
        {
            ShowDifficulty(localDifficultyImage, localDifficultyText, Own.difficulty);
            ShowDifficulty(opponentDifficultyImage, opponentDifficultyText, Other.difficulty);
            difficultyToggleLeft.Interactable = difficultyToggleRight.Interactable = true;
            return;
        }
        // A versus screen needs the own tier to be set before this runs; otherwise it throws.
        var own = Own.tierBundle ?? throw Unset.Link();
        // In a lobby for friends the opponent's tier is the one they chose, and the own tier is
        // shown until it is known. In ranked matches the versus manager supplies it.
        var other = lobby.isFriendsOnly ? Other.tierBundle ?? own : multiplayer.versusManager.GetOpponentTier();
        (localDifficultyImage.Picture, localDifficultyText.Text) = (LobbyLook.TierPicture(own), own.GetIdent());
        (opponentDifficultyImage.Picture, opponentDifficultyText.Text) = (
            LobbyLook.TierPicture(other),
            other.GetIdent()
        );
        // An arrow is disabled at its end of the private tiers, whereas in co-op both stay usable
        // because the choice wraps around.
        difficultyToggleLeft.Interactable = !own.IsLowestPrivateTier();
        difficultyToggleRight.Interactable = !own.IsHighestPrivateTier();

        static void ShowDifficulty(Image picture, Label name, int difficulty) =>
            (picture.Picture, name.Text) = (
                LobbyLook.DifficultyPicture(difficulty),
                Locale.Text(Difficulty.ByName(difficulty))
            );
    }

    /// <summary>In co-op, the last difficulty is followed by the first.</summary>
    void StepDifficulty(int step)
    {
        // From difficulty 0, a step of -1 gives Difficulties - 1, the last one; from the last one,
        // a step of 1 gives 0.
        settings.multiplayerDifficulty = (Own.difficulty + step + Difficulties) % Difficulties;
        LockInDifficulty();
    }

    /// <summary>
    /// In versus, the choice ends at the lowest and the highest private tier. The top tier is only for ranked matches.
    /// </summary>
    void StepTier(int step)
    {
        // Index numbers the tiers of all difficulties in one sequence, so a step past the last
        // tier of a difficulty reaches the first of the next. From row 0, a step of -1 gives -1,
        // which is clamped back to 0.
        int row = VersusManager.GetTier(settings.versusDifficulty, settings.versusRankedTier).Index + step;
        var tier = VersusManager.tiers[Maths.Clamp(row, 0, Difficulties * VersusManager.TiersPerDifficulty - 1)];
        (settings.versusDifficulty, settings.versusRankedTier) = (tier.difficulty, tier.tier);
        LockInDifficulty();
    }

    /// <summary>
    /// Expects the new choice in the settings already, as both step methods put it there. The own
    /// details are updated before the message and the events, so listeners find the new value.
    /// </summary>
    void LockInDifficulty()
    {
        settings.Save();
        multiplayer.TakeOwnDifficulty(lobby.isFriendsOnly);
        multiplayer.SendOpponentMyDifficulty();
        multiplayer.difficultyChange?.Invoke();
        multiplayer.onRankingChange?.Invoke();
    }

    void ShowName()
    {
        // A guest without a host has no name to edit yet, so the fields are emptied, dimmed and
        // locked. A host may edit while still alone.
        bool mayEdit = multiplayer.HasBothPlayers || network.isHosting;
        opNameInfoText.English = multiplayer.HasBothPlayers ? "Select Operation Name" : "Operation Name";
        (operationNameFrame.Interactable, operationNameFrame.Opacity) = (mayEdit, mayEdit ? 1 : 0.4f);
        // In co-op each player edits one word and sees the other's below. For "Red Dawn" the host
        // edits "Red" and sees "Dawn"; the guest edits "Dawn" and sees "Red".
        var (left, right) = (multiplayer.operationLeftName, multiplayer.operationRightName);
        ShowWord(
            operationNameInput,
            !mayEdit ? ""
                : leftName ? left
                : right
        );
        ShowWord(leftOperationNameInput, mayEdit ? settings.versusOpNameLeft : "");
        ShowWord(rightOperationNameInput, mayEdit ? settings.versusOpNameRight : "");
        opponentNameLabel.English = IsCoop ? "Their half of the name" : "Operation Name";
        opponentNameText.Text =
            !IsCoop ? Other.operationName
            : leftName ? right
            : left;
    }

    /// <summary>
    /// A field left empty gets the default word for its side, so no empty word is saved.
    /// </summary>
    void EndEdit(TextField field, bool left) =>
        SetWord(
            field,
            field.Text != "" ? field.Text
                : left ? Constants.DefaultOperationNameLeft
                : Constants.DefaultOperationNameRight
        );

    void SetWord(TextField field, string word)
    {
        // The cleaned word must be in the field first, because LockInName reads the fields and
        // takes no argument.
        field.SetWithoutNotify(DozorMultiplayerController.CleanWord(word));
        LockInName();
    }

    void LockInName()
    {
        if (!IsCoop)
        {
            (settings.versusOpNameLeft, settings.versusOpNameRight) = (
                leftOperationNameInput.Text,
                rightOperationNameInput.Text
            );
            // Has to come after the settings are written and before the message, which sends
            // Own.operationName.
            multiplayer.TakeOwnVersusName();
            multiplayer.SendOpponentMyOpName(Own.operationName);
        }
        else
        {
            (leftName ? ref settings.multiplayerNameLeft : ref settings.multiplayerNameRight) = operationNameInput.Text;
            // Sends just the own half together with its side. The setting for the other half is
            // not touched.
            multiplayer.SendOpponentMyOpName(leftName, operationNameInput.Text);
        }
        settings.Save();
        multiplayer.onOperationNameChange?.Invoke();
    }
}
