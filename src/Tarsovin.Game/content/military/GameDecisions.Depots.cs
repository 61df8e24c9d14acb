/*
 * Lets the player choose between keeping what a captured depot holds and selling it for dollars.
 * The decisions answer false to condition_global and do their work only when presented: each shows
 * its text, then registers a "take" option through OfferAttachment and a "scrap" option beside it.
 * The three specialist decisions share OfferToSellEquipment for the sale, while the tank decision
 * registers its own. Sale amounts come from DrawScrapValue and are fixed at presentation, before
 * the player picks anything.
 */
namespace vantor.game;

// What to do with the contents of a depot, after soldiers have collected them. With maxfire 0, the engine never chooses
// these decisions by itself: Depot calls ForceDecision.
public partial class GameDecisions
{
    /// <summary>
    /// Refuses the global question outright, so a forced call is the way in, and present_decision
    /// is the only mode in which it does anything.
    /// </summary>
    [DovrexDecision(maxfire: 0, recent_event_and_dec_counter: 0, reset_event_counter: false)]
    bool? tank_depot_collected()
    {
        if (condition_global)
            return false;
        if (!present_decision)
            return null;

        Present(
            "Tank depot secured",
            "{operation} soldiers have secured a tank depot in {zone}. How should we proceed",
            "intsoldiers"
        );
        // Drawn before the option is registered and captured by its callback, so the offer, the
        // result text and the payment all show one amount.
        int dollar_gain = DrawScrapValue();
        OfferAttachment(
            TechVariables.AttachmentType.Tank,
            "Deploy Tanks",
            "Gain a Tank upgrade.\nTanks are powerful in combat but can't enter difficult terrain, support other soldiers or gather intel. They cause significant disruption to civilian life.",
            "Tanks deployed",
            "Tank upgrade now available to equip"
        );
        // Written out here because the result text of OfferToSellEquipment speaks of specialist
        // equipment, which would be wrong for tanks.
        AddOption(
            "scrap",
            outcome =>
            {
                Describe("Scrap Tanks", "Scrap the tanks and sell them for parts. Gain ${0}", dollar_gain);
                if (!outcome)
                    return;
                Neutral("Tanks scrapped", "Tank parts sold for ${0}", dollar_gain);
                global.dollar_currency += dollar_gain;
            }
        );
        return null;
    }

    /// <summary>
    /// The three specialist decisions differ only in their texts and in the attachment type they
    /// pass on. A change to how a specialist is granted or sold belongs in the two helpers, where
    /// it reaches all three.
    /// </summary>
    [DovrexDecision(maxfire: 0, recent_event_and_dec_counter: 0, reset_event_counter: false)]
    bool? specialist_depot_collected_rural()
    {
        if (condition_global)
            return false;
        if (!present_decision)
            return null;

        Present(
            "Rural specialist available",
            "A rural specialist is available to join {operation}. How should we proceed?",
            "intsoldiers"
        );
        OfferAttachment(
            TechVariables.AttachmentType.RuralSpecialist,
            "Deploy rural specialist",
            "Gain a rural specialist.\nA rural specialist attachment will be available, making units more effective in rural terrains.",
            "Rural specialist deployed",
            "Rural specialist attachment now available to equip."
        );
        // The second text must contain {0}, since the helper fills in the sale amount there. The
        // title and the result title are passed without arguments.
        OfferToSellEquipment(
            "Reject rural specialist",
            "Reject rural specialist and sell their equipment instead. Gain {0}.",
            "Rural specialist rejected."
        );
        return null;
    }

    [DovrexDecision(maxfire: 0, recent_event_and_dec_counter: 0, reset_event_counter: false)]
    bool? specialist_depot_collected_remote()
    {
        if (condition_global)
            return false;
        if (!present_decision)
            return null;

        Present(
            "Remote specialist available",
            "A remote specialist is available to join {operation}. How should we proceed?",
            "intsoldiers"
        );
        // The type given here decides which attachment grows in number, and the texts are not
        // checked against it, so keep the two matched when copying this block.
        OfferAttachment(
            TechVariables.AttachmentType.RemoteSpecialist,
            "Deploy remote specialist",
            "Gain a remote specialist.\nA remote specialist attachment will be available, making units more effective in remote terrains.",
            "Remote specialist deployed",
            "Remote specialist upgrade now available to equip."
        );
        OfferToSellEquipment(
            "Reject remote specialist",
            "Reject remote specialist and sell their equipment instead. Gain {0}.",
            "Remote specialist rejected"
        );
        return null;
    }

    [DovrexDecision(maxfire: 0, recent_event_and_dec_counter: 0, reset_event_counter: false)]
    bool? specialist_depot_collected_urban()
    {
        if (condition_global)
            return false;
        if (!present_decision)
            return null;

        Present(
            "Urban specialist available",
            "An urban specialist is available to join {operation}. How should we proceed?",
            "intsoldiers"
        );
        OfferAttachment(
            TechVariables.AttachmentType.UrbanSpecialist,
            "Deploy urban specialist",
            "Gain an urban specialist.\nAn urban specialist attachment will be available, making units more effective in urban terrains.",
            "Urban specialist deployed",
            "Urban specialist upgrade now available to equip."
        );
        OfferToSellEquipment(
            "Reject urban specialist",
            "Reject urban specialist and sell their equipment instead. Gain {0}.",
            "Urban specialist rejected"
        );
        return null;
    }

    /// <summary>
    /// One range for tanks and specialists alike, so that changing it moves the value of every
    /// depot sale together.
    /// </summary>
    static int DrawScrapValue() => Rand1.Int(5, 7);

    /// <summary>
    /// Registers the option that keeps the find. Nothing is granted at registration: the callback
    /// adds one attachment of the given kind, and only on the run with outcome true. The texts are
    /// used without format arguments.
    /// </summary>
    void OfferAttachment(
        TechVariables.AttachmentType kind,
        string title,
        string flavour,
        string resultTitle,
        string resultBody
    ) =>
        AddOption(
            "take",
            outcome =>
            {
                Describe(title, flavour);
                if (!outcome)
                    return;
                Good(resultTitle, resultBody);
                // Without a button there is no count to raise, so the callback logs the kind and
                // stops before IncreaseAvailable would be called on null.
                if (world.tokenAttachments.GetInstance(kind) is not { } button)
                {
                    Log.Error(
                        "Could not find attachment button for attachment {0}. Shouldn't happen, yet here we are.",
                        kind
                    );
                    return;
                }
                // The count goes up before the reload, so that the redrawn button can show the new
                // number.
                button.IncreaseAvailable(1);
                world.tokenAttachments.ReloadGUI(button);
            }
        );

    /// <summary>
    /// Draws the amount when the option is registered, not when it is chosen, so the figure offered
    /// in flavour is the one paid out. Each call makes its own draw, so two decisions may offer
    /// different sums.
    /// </summary>
    void OfferToSellEquipment(string title, string flavour, string resultTitle)
    {
        int dollar_gain = DrawScrapValue();
        AddOption(
            "scrap",
            outcome =>
            {
                Describe(title, flavour, Locale.Money(dollar_gain));
                if (!outcome)
                    return;
                Neutral(resultTitle, "Specialist equipment sold for {0}.", Locale.Money(dollar_gain));
                global.dollar_currency += dollar_gain;
            }
        );
    }
}
