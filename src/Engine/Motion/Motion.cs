namespace Zumel.Engine;

/// <summary>Plays a graph on the skeleton beside it. A state that is left plays on until it has faded out.</summary>
public class Motion : Component
{
    private const int MostLayers = 6;           // states that fade at the same time; the oldest is by then hardly to be seen

    /// <summary>A playing state. Each covers those before it by its weight.</summary>
    private struct Layer
    {
        public MotionState State;
        public float Progress;
        public float Weight;
        public float FadeSeconds;
    }

    [Copied] private MotionGraph? graph;
    private readonly Layer[] layers = new Layer[MostLayers];
    private int count;
    private readonly Dictionary<string, float> values = [];
    private readonly List<string> triggers = [];
    private Skeleton? skeleton;

    // Used by all motions in turn.
    private static readonly (MotionClip Clip, float Time, float Weight)[] mix = new (MotionClip, float, float)[MostLayers * 2];
    private static readonly List<string> passed = [];

    public MotionGraph? Graph
    {
        get => graph;
        set { graph = value; count = 0; }
    }

    [Copied] public float Speed { get; set; } = 1;

    /// <summary>A clip passed one of its marks.</summary>
    [Copied] public Signal<string> Marked { get; private set; } = new();

    /// <summary>During a fade still the old one.</summary>
    public string State => Begun ? layers[Math.Max(count - 2, 0)].State.Name : "";
    public string? NextState => Begun && count > 1 ? layers[count - 1].State.Name : null;
    public float Progress => Begun ? layers[Math.Max(count - 2, 0)].Progress : 0;
    public float NextProgress => Begun && count > 1 ? layers[count - 1].Progress : 0;

    private bool Begun
    {
        get
        {
            if (count == 0 && graph is { States.Length: > 0 }) Start(graph.States[0], 0);
            return count > 0;
        }
    }

    internal override void Attach() => MotionService.Add(this);
    internal override void Detach() => MotionService.Remove(this);

    public bool Has(string state) => graph?.Find(state) != null;
    public bool Loops(string state) => graph?.Find(state)?.Clip?.Loops ?? false;

    public void Play(string state, float progress = 0)
    {
        if (graph?.Find(state) is { } found) Start(found, progress);
    }

    /// <summary>Also restarts the state that plays.</summary>
    public void FadeTo(string state, float seconds = 0.15f, float start = 0)
    {
        if (graph?.Find(state) is not { } found || !Begun) return;
        var progress = start / Math.Max(LengthOf(found), 0.001f);
        if (seconds <= 0) { Start(found, progress); return; }

        if (count == MostLayers) Array.Copy(layers, 1, layers, 0, --count);
        layers[count++] = new() { State = found, Progress = progress, FadeSeconds = seconds };
    }

    /// <summary>Goes on in another graph with the same names. Where its clips differ, the old ones fade out.</summary>
    public void FadeToGraph(MotionGraph other, float seconds)
    {
        if (other == graph) return;
        graph = other;
        if (count == 0) return;
        var playing = layers[count - 1];
        if (other.Find(playing.State.Name) is { } state) FadeTo(state.Name, seconds, playing.Progress * LengthOf(state));
    }

    public void Set(string value, float number) => values[value] = number;
    public void Set(string value, bool on) => values[value] = on ? 1 : 0;
    public bool WasSet(string value) => values.ContainsKey(value);
    public float Get(string value) => values.GetValueOrDefault(value);

    /// <summary>Fades to the state of this name; it waits until there is one.</summary>
    public void Fire(string trigger) { if (!triggers.Contains(trigger)) triggers.Add(trigger); }
    public void ResetTriggers() => triggers.Clear();

    /// <summary>Goes on where the other is: for new clothes.</summary>
    public void CopyFrom(Motion other)
    {
        Speed = other.Speed;
        values.Clear();
        foreach (var (name, value) in other.values) values[name] = value;
        triggers.Clear();
        triggers.AddRange(other.triggers);

        count = 0;
        if (!other.Begun) return;
        for (var i = 0; i < other.count; i++)
            if (graph?.Find(other.layers[i].State.Name) is { } own)
                layers[count++] = other.layers[i] with { State = own };
        if (count > 0) layers[0].Weight = 1;
    }

    /// <summary>Writes the pose now.</summary>
    public void Apply()
    {
        if (!skeleton.Alive) skeleton = Get<Skeleton>();
        if (skeleton != null && Mix() is { Length: > 0 } clips) skeleton.Apply(clips);
    }

    /// <summary>How far the playing clips pull this shape of the face, 0 to 100. Showing it is up to whoever owns the face.</summary>
    public float Expression(string shape)
    {
        var sum = 0f;
        foreach (var (clip, time, weight) in Mix()) sum += clip.Expression(shape, time) * weight;
        return sum;
    }

    private Span<(MotionClip Clip, float Time, float Weight)> Mix()
    {
        if (!Begun) return [];
        var used = 0;
        var left = 1f;                          // what the newer states let through
        for (var i = count - 1; i >= 0 && left > 0; i--)
        {
            var state = layers[i].State;
            var weight = left * Maths.Smooth(layers[i].Weight);
            left -= weight;
            var (first, second, share) = state.Mix(ValueOf(state.BlendBy));
            if (first != null) mix[used++] = (first, layers[i].Progress * first.Length, weight * (1 - share));
            if (second != null) mix[used++] = (second, layers[i].Progress * second.Length, weight * share);
        }
        return mix.AsSpan(0, used);
    }

    internal void Advance()
    {
        if (!Begun) return;
        UseTriggers();
        passed.Clear();
        var seconds = Time.Delta * Speed;
        for (var i = 0; i < count; i++) Advance(ref layers[i], seconds);
        for (var i = count - 1; i > 0; i--)
            if (layers[i].Weight >= 1)          // what it covers is over
            {
                Array.Copy(layers, i, layers, 0, count -= i);
                break;
            }
        Apply();
        foreach (var mark in passed) Marked.Call(mark);
    }

    private void UseTriggers()
    {
        for (var i = 0; i < triggers.Count; i++)
        {
            if (graph!.Find(triggers[i]) is not { } state) continue;
            triggers.RemoveAt(i--);
            FadeTo(state.Name, state.FadeIn);
        }
    }

    private void Advance(ref Layer layer, float seconds)
    {
        var fading = Time.Delta * Math.Min(Math.Abs(Speed), 1);         // a hurried figure does not leap into its next pose
        layer.Weight = layer.FadeSeconds > 0 ? Math.Min(layer.Weight + fading / layer.FadeSeconds, 1) : 1;
        var state = layer.State;
        var before = layer.Progress;
        if (state.TimeBy != null) layer.Progress = ValueOf(state.TimeBy);
        else layer.Progress += seconds * state.Speed * (state.SpeedBy == null ? 1 : ValueOf(state.SpeedBy)) / Math.Max(LengthOf(state), 0.001f);
        NoteMarks(state, before, layer.Progress);
    }

    private void NoteMarks(MotionState state, float before, float now)
    {
        var (first, second, share) = state.Mix(ValueOf(state.BlendBy));
        var clip = share > 0.5f ? second : first;
        if (clip == null || now <= before) return;
        foreach (var (time, name) in clip.Marks)
        {
            var at = time / clip.Length;
            var rounds = clip.Loops ? MathF.Ceiling(now - at) - MathF.Ceiling(before - at) : before <= at && at < now ? 1 : 0;
            if (rounds > 0) passed.Add(name);
        }
    }

    private void Start(MotionState state, float progress)
    {
        count = 1;
        layers[0] = new() { State = state, Progress = progress, Weight = 1 };
    }

    private float LengthOf(MotionState state)
    {
        var (first, second, share) = state.Mix(ValueOf(state.BlendBy));
        var length = first?.Length ?? 1;
        return second == null ? length : Maths.Lerp(length, second.Length, share);
    }

    private float ValueOf(string? name) => name == null ? 0 : values.GetValueOrDefault(name);
}
