namespace Zumel.Leisure;

/// <summary>His body over a spoiled borscht: he spits, sweeps the bowl off the table, and holds the pot by its handles.</summary>
internal sealed class SpoiledSoupPose(DadLeisureAI dad)
{
    private enum Act { None, Spitting, Sweeping, HoldingPot }

    private const float SpitMouth = 52;
    private static readonly DadLook rage = new(Angry: 100, Furious: 63, MouthOpen: 25);

    private Act soupPrankPhase;
    private float soupPrankPose;                    // how far the act has come, 0 to 1
    private Vector3 soupThrowDirection;
    private Vector3 soupSlapStart;
    private Vector3 soupSlapContact;
    private SpoiledSoupPrank? soupPrank;
    private float stoop;                            // towards the pot, 0 to 1

    public void Spit(float share)
    {
        soupPrankPhase = Act.Spitting;
        soupPrankPose = share;
    }

    public void BeginSweep(Vector3 bowl, Vector3 direction)
    {
        soupThrowDirection = direction;
        soupSlapStart = dad.Arms.Palm(left: false);
        soupSlapContact = bowl + Vector3.Up * 0.09f;
    }

    public void Sweep(float share)
    {
        soupPrankPhase = Act.Sweeping;
        soupPrankPose = Math.Clamp(share, 0, 1);
    }

    public void HoldPot(SpoiledSoupPrank pot, float grip, float stooping)
    {
        soupPrankPhase = Act.HoldingPot;
        soupPrank = pot;
        soupPrankPose = grip;
        stoop = stooping;
    }

    public void Relax() => soupPrankPhase = Act.None;

    public void UpdateSpoiledSoupPose()
    {
        if (!dad.Is(DadBusy.SpoiledSoup)) return;
        dad.Face.Wear(rage);
        if (soupPrankPhase == Act.Spitting) PoseSpit();
        else if (soupPrankPhase == Act.Sweeping) PoseSweep();
        else if (soupPrankPhase == Act.HoldingPot && soupPrank.Alive) PosePot(soupPrank);
    }

    /// <summary>He jerks forward and shakes his head.</summary>
    private void PoseSpit()
    {
        var weight = DadArms.During(soupPrankPose, 0, 0.25f, 0.8f, 1);
        var shudder = MathF.Sin(14 * soupPrankPose);
        dad.Body.Bend(Bone.Chest, (12 + 1.2f * shudder) * weight);
        dad.Body.Bend(Bone.Head, 10 * weight, turn: 6 * shudder * weight);
        dad.Face.OpenMouth(SpitMouth);
    }

    /// <summary>Back, against the bowl, and on through it.</summary>
    private void PoseSweep()
    {
        var share = soupPrankPose;
        var back = soupSlapContact - soupThrowDirection * 0.55f + Vector3.Up * 0.2f;
        var against = soupSlapContact - soupThrowDirection * 0.2f;
        var palm = Vector3.Lerp(soupSlapStart, back, Maths.Smoother(share / 0.4f));
        palm = Vector3.Lerp(palm, against, MathF.Pow(Maths.Unlerp(0.4f, 0.63f, share), 2));
        palm += soupThrowDirection * (0.5f * Maths.Unlerp(0.63f, 0.85f, share));

        var weight = DadArms.During(share, 0, 0.2f, 0.8f, 1);
        dad.Body.Bend(Bone.Chest, 10 * weight, turn: 40 * Vector3.Dot(palm - soupSlapContact, dad.Body.Right) * weight);
        dad.Arms.CloseFingers(left: false, 0, weight);
        var fingers = dad.Body.Forward * 0.8f - Vector3.Up * 0.2f;
        var elbow = dad.Body.Position + dad.Body.Right * 2 + Vector3.Up * 2;
        dad.Arms.LayHand(left: false, palm, fingers, soupThrowDirection, elbow, weight);
    }

    private void PosePot(SpoiledSoupPrank pot)
    {
        dad.Body.Bend(Bone.Chest, 9 * stoop);
        foreach (var handle in (ReadOnlySpan<SceneObject>)[pot.leftHandle, pot.rightHandle])
        {
            var inwards = (pot.BetweenHandles - handle.Position).Flat.Normalized;
            var left = Vector3.Dot(inwards, dad.Body.Right) > 0;
            var elbow = dad.Body.Position - inwards * 1.5f + Vector3.Up;
            var contact = handle.Position - inwards * 0.05f - dad.Body.Forward * 0.07f + Vector3.Up * 0.035f;
            dad.Arms.CloseFingers(left, 0.7f, soupPrankPose);
            dad.Arms.LayHand(left, contact, dad.Body.Forward - Vector3.Up * 0.25f, inwards, elbow, soupPrankPose);
        }
    }
}
