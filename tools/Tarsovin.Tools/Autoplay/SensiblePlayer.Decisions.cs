/*
 * Answers each open question with its cheapest unlocked option, because Appeal is the negated
 * price.
 */
using static vantor.game.BaseGameDecisions;

namespace Tarsovin.Tools;

public partial class SensiblePlayer
{
    void AnswerDecisions()
    {
        // A copy, so that the list may change while questions are answered.
        foreach (var question in World.gameDecisions.engaged.ToList())
        {
            // A question whose options are all locked stays open.
            if (question.options.Where(option => !option.isLocked).MaxBy(Appeal) is not { } answer)
                continue;
            var choices = string.Join("\n", question.options.Select(o => $"@{question.decision.ident} [{o.ident}] {o.title} ${o.price} {Appeal(o)}: {string.Join(" | ", o.flavours)}"));
            if (World.gameDecisions.TryDecide(question, answer))
                Note($"{question.title}: {answer.title}\n{choices}");
        }
    }

    float Appeal(OptionBlock option) => -option.price;
}
