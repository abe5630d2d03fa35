/*
 * Turns a finished snow figure into a living snowman once the boy has held the scroll for long
 * enough. TryCast checks the site and the inventory, locks the boy's hands and starts Cast, which
 * tests each frame that nothing has broken the spell. Awaken then puts the living snowman in the
 * figure's place and destroys the figure. EndCast undoes the lock on each way out, and caster and
 * casting tell whether a spell is under way.
 */
namespace Zumel.Snowman;

/// <summary>The spell on a finished snowman: sparkles rise while the boy holds the scroll, then a living one stands in its place.</summary>
public class SnowmanSpellReceiver : Component
{
    public const string NeedsSpell = "Нужно заклинание оживления";

    private const float CastSeconds = 1.5f;
    private const float CastReach = 6;              // m from the boy's eye
    private const float SparkleSeconds = 3.4f;
    private const float SparkleHeight = 1.05f;      // in widths of the lowest ball
    private const float SparkleRadius = 0.65f;      // in the same widths

    public LivingSnowmanAnimation? livingPrefab;
    public Material? sparkleMaterial;
    public SoundClip? wakingSound;

    /// <summary>
    /// Also the sign that the spell still holds: once EndCast clears it, the loop in Cast gives up.
    /// </summary>
    private PlayerInventory? caster;
    private bool casting;
    private bool used;

    public bool Available => IsActive && !used && !casting && livingPrefab != null;

    /// <summary>The factor by which a living snowman's lowest ball becomes this many metres wide.</summary>
    public static float ScaleForDiameter(SceneObject root, float diameter) =>
        root.Find("Rig")?.Child("Body/Base visual") is { } ball ? diameter / MathF.Max(0.01f, ball.LocalScale.X) : 1;

    /// <summary>
    /// Either refuses without changing anything and returns the hint, or starts the spell and
    /// returns an empty message.
    /// </summary>
    public bool TryCast(PlayerInventory? inventory, out string message)
    {
        message = NeedsSpell;
        if (GameRunState.IsRunOver || !Available || Get<SnowmanSite>() is not { Complete: true } site) return false;
        if (inventory is not { Alive: true, CanControl: true, SelectedItem: { ItemId: ItemIds.Spell } scroll }) return false;
        // Tried last, so a refused cast leaves no lock behind. From here on EndCast has to release
        // it.
        if (!inventory.TryLockInteractions(this)) return false;

        message = "";
        caster = inventory;
        casting = true;
        Run(Cast(inventory, scroll, site.BaseDiameter));
        return true;
    }

    private Steps Cast(PlayerInventory inventory, InventoryItem scroll, float diameter)
    {
        try
        {
            var boy = inventory.View?.Above<Controller>();
            Sparkles(diameter);
            for (var passed = 0f; passed < CastSeconds; passed += Time.Delta)
            {
                // Putting the scroll away or choosing another item breaks the spell, and the
                // scroll is not used up.
                if (caster != inventory || !inventory.Alive || inventory.SelectedItem != scroll) yield break;
                // A missing boy fails this test too, so the spell ends in its first pass.
                if (boy is not { Alive: true, IsInCinematic: false }) yield break;
                // Measured in a straight line from the eye, so height counts as well as level
                // distance.
                if (Vector3.Distance(inventory.View!.Object.Position, Object.Position) > CastReach) yield break;
                yield return Wait.Frame;
            }
            Awaken(boy, diameter);
            // Spent only after the snowman has been woken; a broken spell leaves before this.
            inventory.ConsumeSelected();
        }
        finally
        {
            EndCast();
        }
    }

    private void Awaken(Controller? boy, float diameter)
    {
        var snowman = livingPrefab!.Object.Spawn(Object.Position, Object.Rotation);
        // Multiplies the prefab's own scale. For a figure 1.2 m wide and a prefab ball of 0.8, the
        // factor is 1.5. SnowmanWalk later sizes his walker by the resulting scale.
        snowman.LocalScale *= ScaleForDiameter(snowman, diameter);
        snowman.Need<LivingSnowmanAnimation>().Settle();
        snowman.GetOrAdd<LivingSnowmanCompanion>().Initialize(boy, null);
        Sound.PlayAt(wakingSound, Object.Position);
        // Keeps Available false from now on, so the figure cannot be woken twice.
        used = true;
        Object.Destroy();
    }

    private void Sparkles(float diameter)
    {
        // Without a material the spell works just the same, only without sparkles.
        if (sparkleMaterial == null) return;
        // A ball 1.2 m wide puts the centre 1.26 m up and gives a shell of 0.78 m radius. The
        // sparks are an object of their own, so they outlast the figure and also a broken spell.
        var sparks = new SceneObject("Snowman awakening snow sparks") { Position = Object.Position + Vector3.Up * (diameter * SparkleHeight) };
        sparks.Add(new Particles
        {
            Materials = [sparkleMaterial],
            CastsShadow = false,
            Loops = false,
            Duration = 1.6f,
            Rate = 45,
            Max = 90,
            Life = (0.95f, 0.95f),
            Speed = (0.02f, 0.02f),
            Size = (0.025f, 0.065f),
            Tint = (new(0.5f, 0.83f, 1, 0.8f), new(1, 0.94f, 0.65f, 0.8f)),
            Emitter = Emitter.Shell,
            Radius = diameter * SparkleRadius,
            Drift = Vector3.Up * 0.65f,
        });
        Scenes.Active.Add(sparks);
        // Sparks are given off for 1.6 s and live 0.95 s, so the last are gone after 2.55 s,
        // before the object is. In that time 45 * 1.6 = 72 appear, below the limit of 90.
        sparks.Destroy(after: SparkleSeconds);
    }

    /// <summary>
    /// May run twice for one spell, from Disabled and from the finally in Cast; the second time
    /// caster is null and nothing is unlocked.
    /// </summary>
    private void EndCast()
    {
        caster.IfAlive?.UnlockInteractions(this);
        caster = null;
        casting = false;
    }

    /// <summary>
    /// A figure switched off during the spell must not leave the boy's hands locked.
    /// </summary>
    protected override void Disabled() => EndCast();
}
