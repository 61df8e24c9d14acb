/*
 * Answers each engaged decision with its best unlocked option. AnswerDecisions asks ScoreOf for
 * each option's score: the price counts against it, and each line of its texts is rated by ValueOf
 * from known phrases and numbers. Derived players tune the result by overriding Randomness,
 * ValueOf or ValueOfUnit.
 */
using System.Text.RegularExpressions;
using static vantor.game.BaseGameDecisions;

namespace Tarsovin.Playing;

// Rates an option by the text on its card, in points of reputation.
public partial class SensiblePlayer
{
    /// <summary>
    /// A price of 10 dollars costs an option 6 points.
    /// </summary>
    const float ReputationPerDollar = 0.6f;

    /// <summary>
    /// Each phrase found in a line counts, whatever its case, and the values add up. The zone
    /// variants need their own entries because "zone" splits the shorter phrase.
    /// </summary>
    static readonly (string Phrase, float Value)[] PhraseValues =
    [
        ("Sign the negotiated peace deal", 150),
        ("begin negotiations", 6),
        ("compromise on the issue", 5),
        ("antagonis", -6),
        ("increase Support Level", 2.5f),
        ("increase zone Support Level", 1.5f),
        ("decrease Support Level", -2.5f),
        ("decrease zone Support Level", -1.5f),
        ("increase Corruption", -2),
        ("increase Inflation", -1.5f),
        ("increase Insurgent Capability", -2),
        ("decrease Insurgent Capability", 2),
        ("International anger", -5),
        ("no new Convoys", -6),
        ("Authorise construction", 5),
        ("revenue losses", -5),
        ("backfire", -4),
        ("full Investigation", 1),
        ("Evacuate Embassy", 20),
        ("Target Tunnel", 10),
        ("Sand Worms die", -3),
    ];

    /// <summary>The highest random number that is added to an option's score.</summary>
    protected virtual float Randomness => 3;

    void AnswerDecisions()
    {
        // The list is copied because deciding may change the engaged decisions during the loop.
        foreach (var question in World.gameDecisions.engaged.ToList())
        {
            // If all options are locked, best is null and the question is left open.
            var best = question
                .options.Where(option => !option.isLocked)
                .MaxBy(option => ScoreOf(option) + Randomness * random.NextSingle());
            if (best != null && World.gameDecisions.TryDecide(question, best))
                Note($"{question.title}: {best.title}");
        }
    }

    float ScoreOf(OptionBlock option)
    {
        float score = -ReputationPerDollar * option.price;
        for (int i = 0; i < option.flavours.Count; i++)
        {
            string text = option.flavours[i];
            // Rating line by line keeps a word such as "significantly" from scaling the other
            // lines.
            float value = text.Split('\n').Sum(ValueOf);
            // An uncertain outcome is weighted by its chance, or by 50% if none is stated. A
            // hopeful text without known phrases at a "60% chance" counts 2 * 60 / 100 = 1.2.
            if (option.isHopeful.TryGetValue(i, out var isHopeful))
                value =
                    (
                        value != 0 ? value
                        : isHopeful ? 2
                        : -2
                    )
                    * (NumberIn(text, @"(\d+)% chance") ?? 50)
                    / 100;
            score += value;
        }
        return score;
    }

    protected virtual float ValueOf(string line)
    {
        bool Says(string phrase) => line.Contains(phrase, StringComparison.OrdinalIgnoreCase);

        // Scales only the phrases, not the stated reputation: "significantly increase Corruption"
        // counts -4.
        float emphasis =
            Says("significantly") ? 2
            : Says("slightly") ? 0.5f
            : 1;
        float reputation =
            (NumberIn(line, @"Gain (\d+) Reputation") ?? 0) - (NumberIn(line, @"Lose (\d+) Reputation") ?? 0);
        float losingAUnit = Says("Send this unit home") ? -ValueOfUnit() : 0;
        return emphasis * PhraseValues.Where(reading => Says(reading.Phrase)).Sum(reading => reading.Value)
            + reputation
            + VeteranBonus(Says)
            + losingAUnit;
    }

    // A tour is worth extending while the national army is small and there is reputation to spare.
    protected virtual float ValueOfUnit() => Region.total_nat_soldiers < 3 && Region.authority > 45 ? 9 : 3;

    /// <summary>
    /// Returns null rather than 0 when nothing matches, so that callers can choose their own
    /// default. The pattern's first group must capture only digits.
    /// </summary>
    static float? NumberIn(string text, string pattern) =>
        Regex.Match(text, pattern) is { Success: true } found ? int.Parse(found.Groups[1].Value) : null;
}
