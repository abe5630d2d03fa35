/*
 * Sends a walker after the player, calls out phrases on the way and hands over to CaughtScreen at
 * the catch. Created claims the walker and adds the map, and FirstFrame finds the player and puts
 * the father on walkable ground, or else switches him off. After that Frame renews the path and
 * tests for a catch, while LateFrame does the talking. Both depend on CanRun, which turns false
 * for good once Caught is set.
 */
namespace Zumel.ChasePrototype;

/// <summary>A father who knows nothing but to run after the boy, calling out. Beside a <see cref="DadLeisureAI"/> he stays off.</summary>
public class DadChaseAI : Component
{
    private const float StopDistance = 0.35f;       // m
    private const float SpawnReach = 4;             // m from where he is put to the walking map
    private const float PlayerReach = 3;            // m from the boy to the walking map
    private const float LeastRepathSeconds = 0.05f;
    private const float LeastPhraseSeconds = 0.1f;
    private const float CatchHeight = 2;            // m above or below him
    private const float ChestHeight = 1.5f;         // m
    private const float PlayerMiddle = 0.9f;        // m

    public SceneObject? player;
    public CaughtScreen? caughtScreen;
    public bool enableCatch;
    public WalkMap? navigation;                     // a map of his own, if the scene has none
    public float speed = 5.5f;                      // m/s
    public float catchDistance = 1.25f;             // m
    public float repathInterval = 0.2f;             // s
    public SkinnedVisual? face;
    public Speaker? chaseVoice;
    public float phraseInterval = 8;                // s
    public SoundClip?[] chasePhrases = [];

    private SoundClip[] availablePhrases = [];
    private double nextPhraseTime;
    private int lastPhrase = -1;
    private Walker agent = null!;
    private WalkMap? addedMap;
    private double nextPath;

    public bool Caught { get; private set; }
    public bool IsPursuing => IsActive && player.Alive && !Caught;

    /// <summary>
    /// The order matters: a father who stood aside in Created has no agent, and IsPursuing is
    /// already false for him.
    /// </summary>
    private bool CanRun => IsPursuing && agent.IsOnMap;

    protected override void Created()
    {
        if (Get<DadLeisureAI>() != null)
        {
            IsEnabled = false;
            return;
        }
        agent = Need<Walker>();
        // Remembered apart from the public field, so that Destroyed removes the very map that was
        // added.
        addedMap = navigation;
        if (addedMap != null) Walking.Add(addedMap);
        agent.IsEnabled = true;
    }

    protected override void FirstFrame()
    {
        player = player.IfAlive ?? Controller.instance?.Object;
        if (player == null)
        {
            GiveUp("Zumel chase: player is not assigned.");
            return;
        }
        agent.Speed = speed;
        agent.StopDistance = StopDistance;
        // Drops empty entries, so that a picked phrase is a real clip.
        availablePhrases = [.. chasePhrases.OfType<SoundClip>()];
        nextPhraseTime = Time.Now;
        // Off the map he is set on the nearest walkable spot within 4 m; if there is none, he
        // gives up.
        if (!agent.IsOnMap && Walking.Nearest(Object.Position, SpawnReach, out var ground, agent.Areas)) agent.Warp(ground);
        if (!agent.IsOnMap) GiveUp("Zumel chase: no walkable NavMesh at spawn.");
    }

    private void GiveUp(string reason)
    {
        Log.Error(reason, this);
        IsEnabled = false;
    }

    protected override void Frame()
    {
        if (!CanRun) return;
        if (Time.Now >= nextPath)
        {
            nextPath = Time.Now + MathF.Max(repathInterval, LeastRepathSeconds);
            // If the boy is more than 3 m from walkable ground, the father keeps to his earlier
            // goal.
            if (Walking.Nearest(player!.Position, PlayerReach, out var goal, agent.Areas)) agent.GoTo(goal);
        }
        // The cheap distance test goes first, so the line through the scene is checked only when
        // the boy is near.
        if (enableCatch && IsInReach(player!) && HasClearLine(player!)) Catch();
    }

    private bool IsInReach(SceneObject boy)
    {
        var way = boy.Position - Object.Position;
        // Height counts separately: a boy 1 m away but 2.5 m higher up is not caught.
        return way.Flat.Length() <= catchDistance && MathF.Abs(way.Y) < CatchHeight;
    }

    private bool HasClearLine(SceneObject boy)
    {
        var from = Object.Position + Vector3.Up * ChestHeight;
        // Aims at the player's camera if the caught screen knows it, and otherwise at a point 0.9
        // m above the boy's position.
        var to = caughtScreen.IfAlive?.playerCamera.IfAlive?.Object.Position ?? boy.Position + Vector3.Up * PlayerMiddle;
        foreach (var hit in Physics.Between(from, to))
        {
            var thing = hit.Shape.Object;
            // The father's and the boy's own shapes do not block, nor does one on an object that
            // the boy hangs under. Anything else between them does.
            if (!thing.IsBelow(Object) && !thing.IsBelow(boy) && !boy.IsBelow(thing)) return false;
        }
        return true;
    }

    private void Catch()
    {
        // Set before the screen is shown, so that ChaserFigure and the phrases no longer interfere
        // with the frozen face.
        Caught = true;
        agent.IsStopped = true;
        agent.ClearPath();
        chaseVoice.IfAlive?.Stop();
        caughtScreen.IfAlive?.Show(this);
    }

    protected override void LateFrame()
    {
        if (!CanRun || Time.Scale == 0 || Time.Now < nextPhraseTime) return;
        // Waits for the running phrase to end, even when the interval is already over.
        if (availablePhrases.Length == 0 || chaseVoice is not { Alive: true, IsPlaying: false }) return;
        lastPhrase = PickPhrase();
        chaseVoice.Clip = availablePhrases[lastPhrase];
        chaseVoice.Play();
        // Counted from the start of the phrase, so a clip longer than the interval is followed by
        // the next one directly.
        nextPhraseTime = Time.Now + MathF.Max(phraseInterval, LeastPhraseSeconds);
    }

    /// <summary>Never the same twice running, if he knows another.</summary>
    private int PickPhrase()
    {
        var count = availablePhrases.Length;
        if (lastPhrase < 0 || count == 1) return Dice.Game.Range(0, count);
        // Draws from one fewer and steps over the last one. With four phrases and 1 said last,
        // draws of 0, 1 and 2 become 0, 2 and 3.
        var other = Dice.Game.Range(0, count - 1);
        return other < lastPhrase ? other : other + 1;
    }

    protected override void Disabled() => chaseVoice.IfAlive?.Stop();

    protected override void Destroyed()
    {
        if (addedMap != null) Walking.Remove(addedMap);
    }

    /// <summary>The set face, or else the mesh below him that can look the angriest.</summary>
    public SkinnedVisual? ResolveScareFace()
    {
        if (face is { IsActive: true, Mesh: not null }) return face;
        var skins = AllBelow<SkinnedVisual>().FindAll(skin => skin is { IsActive: true, Mesh: not null });
        // A furious shape wins, then the last mesh with an open mouth, then any active mesh. With
        // none at all the result is null, and CaughtScreen frames him without a face.
        return skins.Find(skin => FindFaceShape(skin, "Furious") >= 0)
            ?? skins.FindLast(skin => FindFaceShape(skin, "MouthOpen") >= 0)
            ?? skins.FirstOrDefault();
    }

    /// <summary>The first shape whose name ends so, or -1.</summary>
    public static int FindFaceShape(SkinnedVisual? renderer, string name) =>
        Array.FindIndex(renderer?.Mesh?.Morphs ?? [], shape => shape.Name.EndsWith(name, StringComparison.OrdinalIgnoreCase));
}
