namespace Zumel.Inventory;

// The pour into the pot: a copy of the bucket leaves his hand, tips over the rim and comes back.
public partial class WaterBucketPour
{
    private const float LiftSeconds = 0.24f;
    private const float ApproachSeconds = 0.3f;
    private const float TipSeconds = 0.26f;
    private const float SoupStreamSeconds = 0.9f;
    private const float TipBackSeconds = 0.22f;
    private const float LiftAwaySeconds = 0.28f;
    private const float ReturnSeconds = 0.24f;
    private const float CarriedAboveLip = 0.4f;     // m, on its way to the pot and back
    private const float UprightAboveLip = 0.32f;    // m, before it tips
    private const float BesideRim = 0.04f;          // m round the rim within which the bucket counts as over it
    private const float AboveRim = 0.055f;          // m that it always keeps from the rim
    private const float StepBack = 0.75f;           // m that he may walk beyond his reach meanwhile

    private static readonly WaterStream.Look trickle = new()
    {
        Width = new((0, 0.11f), (0.5f, 0.06f), (1, 0.05f)),
        Speed = 3,
        FlightSeconds = (0.15f, 0.35f),
        DropsPerSecond = 140,
        DropSpread = 0.02f,
        DropScatter = 0.035f,
        DropSize = (0.006f, 0.012f),
        SplashesFrom = 0.2f,
        SplashesPerSecond = 60,
        SplashSpread = 0.035f,
        SplashLift = 0.008f,
        SplashOutwards = 0.5f,
        SplashUpwards = (0.6f, 1.4f),
        SplashSize = (0.01f, 0.022f),
        SplashLife = (0.13f, 0.25f),
    };

    public SceneObject? bucketTemplate;

    private readonly List<Visual> soupRenderers = [];
    private SceneObject soupBucket = null!;
    private InventoryItem soupItem = null!;
    private BorschtCooking soupTarget = null!;

    private bool BeginSoupPour(BorschtCooking pot)
    {
        if (bucketTemplate == null || HeldBucket.Of(inventory) is not { } hand || !inventory.TryLockInteractions(this)) return false;
        soupItem = inventory.SelectedItem!;
        soupTarget = pot;
        soupBucket = bucketTemplate.Spawn(hand.Model.Position, hand.Model.Rotation);
        soupBucket.Name = "Soup pour bucket (world animation)";
        soupBucket.AllBelow(inactiveToo: true, into: soupRenderers);
        foreach (var part in soupRenderers) part.Materials = [.. part.Materials.Select(HeldObjects.InHand)];
        Run(PourSoupInWorld(hand.Model));
        return true;
    }

    private Steps PourSoupInWorld(SceneObject hand)
    {
        var lip = soupTarget.BucketPourLip;
        var facing = soupTarget.Object.Forward.Flat;
        var upright = Rotation.Look(facing.LengthSquared() < 0.001f ? Vector3.Forward : facing) * Rotation.Euler(0, soupTarget.bucketPourYaw, 0);
        pouring = true;
        try
        {
            // Once the pour is no longer valid, every phase ends before its first frame.
            var raised = Raised();
            yield return MoveSoupBucket(() => raised, LiftSeconds, isBesidePot: true);
            yield return MoveSoupBucket(() => Tilted(0), ApproachSeconds);
            yield return Phase(TipSeconds, share => PlaceSoupBucket(Tilted(Maths.Smooth(share))), SoupValid);
            if (!SoupValid() || !soupTarget.AddIngredient(WaterBucketItem.WaterId)) yield break;

            soupItem.Need<WaterBucketItem>().SetFilled(false);
            soupBucket.Find("Water surface")?.IsEnabled = false;
            BeginWater(trickle);
            yield return Phase(SoupStreamSeconds, EmitSoupWater, SoupValid);
            stream.End();

            yield return Phase(TipBackSeconds, share => PlaceSoupBucket(Tilted(1 - Maths.Smooth(share))), SoupValid);
            raised = Raised();
            yield return MoveSoupBucket(() => raised, LiftAwaySeconds);
            yield return MoveSoupBucket(() => (hand.Position, hand.Rotation), ReturnSeconds, isBesidePot: true);
        }
        finally
        {
            CleanupSoupPour();
        }

        // It does not swing about with his hand when he looks round.
        (Vector3, Quaternion) Raised() =>
            (hand.Position with { Y = MathF.Max(hand.Position.Y, lip.Y + CarriedAboveLip) }, hand.Rotation);

        (Vector3, Quaternion) Tilted(float amount)
        {
            var turn = upright * Rotation.Euler(soupTarget.bucketPourTilt * amount, 0, 0);
            return (lip + Vector3.Up * ((1 - amount) * UprightAboveLip) - turn * HeldBucket.Lip, turn);
        }
    }

    // The pour itself holds his hands, so this cannot ask whether he has them.
    private bool SoupValid()
    {
        var isHeld = soupItem.Alive && soupItem.Owner == inventory && soupItem == inventory.SelectedItem;
        var isPlaying = Time.Scale > 0 && inventory.player is not { Alive: true, AcceptsGameplayInput: false };
        return isHeld && isPlaying && soupTarget is { Alive: true, Available: true }
            && Vector3.Distance(Eye.Position, soupTarget.WaterPourPoint) < pourRange + StepBack;
    }

    /// <param name="isBesidePot">
    /// Between his hand and the height of the rim. However near he stands, nothing lifts it over the pot there, and no stove hides it.
    /// </param>
    private Wait MoveSoupBucket(Func<(Vector3 Position, Quaternion Rotation)> goal, float seconds, bool isBesidePot = false)
    {
        foreach (var part in soupRenderers)
            foreach (var material in part.Materials) material.IsInHand = isBesidePot;       // over the pot it would hide the water in it
        var before = 0f;
        return Phase(seconds, Move, SoupValid);

        void Move(float share)
        {
            var to = goal();
            var step = Maths.SmoothStep(before, share);
            before = share;
            soupBucket.Place(Vector3.Lerp(soupBucket.Position, to.Position, step), Quaternion.Slerp(soupBucket.Rotation, to.Rotation, step));
            if (!isBesidePot) KeepBucketAbovePot();
        }
    }

    private void PlaceSoupBucket((Vector3 Position, Quaternion Rotation) pose)
    {
        soupBucket.Place(pose.Position, pose.Rotation);
        KeepBucketAbovePot();
    }

    private void KeepBucketAbovePot()
    {
        var bucket = SoupBucketBounds();
        var rim = soupTarget.PourRimBounds;
        var isOverRim = bucket.Max.X > rim.Min.X - BesideRim && bucket.Min.X < rim.Max.X + BesideRim
            && bucket.Max.Z > rim.Min.Z - BesideRim && bucket.Min.Z < rim.Max.Z + BesideRim;
        if (isOverRim) soupBucket.Position += Vector3.Up * MathF.Max(0, rim.Max.Y + AboveRim - bucket.Min.Y);
    }

    private Bounds SoupBucketBounds()
    {
        var all = new Bounds(soupBucket.Position, default);
        foreach (var part in soupRenderers)
            if (part.IsActive) all.Include(part.Bounds);
        return all;
    }

    private void EmitSoupWater(float share) =>
        stream.Flow(soupBucket.PointToWorld(HeldBucket.Inside), soupBucket.PointToWorld(HeldBucket.Lip), soupTarget.WaterPourPoint,
            share * SoupStreamSeconds, SoupStreamSeconds);

    private void CleanupSoupPour()
    {
        soupBucket.Destroy();
        soupRenderers.Clear();
        stream.End();
        pouring = false;
        Get<BoyHands>()?.Catch();
        inventory.UnlockInteractions(this);
    }
}
