namespace Tarsovin.Playing;

// In the touch front end, the monkey has two fingers as well as the mouse, and the system sometimes cancels a touch.
public sealed partial class Monkey
{
    const int MaxPinchWidth = 400;

    (int weight, Action act)[] TouchActions() =>
        [
            (60, () => TapAt(RandomControl())),
            (20, () => TapAt(Pick([RandomToken, RandomPoint])())),
            (25, () => Swipe(RandomToken(), Pick([RandomToken, RandomPoint, RandomPoint])())),
            (10, () => Swipe(RandomTarget(), RandomTarget())),
            (20, SwipeWithBoth),
            (6, Pinch),
        ];

    void TapAt(Vector2 at) => Do($"tap {Describe(at)}", () => host.Tap(at));

    void Swipe(Vector2 from, Vector2 to) => LiftFinger(PutDown(from, id: 0).Glide(to));

    // The second finger lands in the middle of the first one's drag, on the same thing or on another.
    void SwipeWithBoth()
    {
        var start = RandomTarget();
        var first = PutDown(start, id: 0).Glide(Pick([start, RandomTarget()]));
        var second = PutDown(Pick([start, first.Position, RandomTarget(), RandomControl()]), id: 1);
        Finger[] fingers = [first, second];
        random.Shuffle(fingers);
        foreach (var finger in fingers)
        {
            if (random.Next(2) == 0)
                finger.Glide(RandomTarget());
            LiftFinger(finger);
        }
    }

    void Pinch()
    {
        var margin = new Vector2(MaxPinchWidth / 2, 0);
        var centre = Vector2.Clamp(RandomPoint(), margin, Display.Size - margin);
        Do("pinch", () => host.Pinch(centre, random.Next(20, MaxPinchWidth), random.Next(20, MaxPinchWidth)));
    }

    Finger PutDown(Vector2 at, int id)
    {
        Do($"finger {id} on {Describe(at)}", () => { });
        return host.Touch(at, id);
    }

    void LiftFinger(Finger finger)
    {
        if (random.Next(5) == 0)
            Do("finger cancelled", finger.Cancel);
        else
            Do($"finger off {Describe(finger.Position)}", finger.Lift);
    }
}
