using System.Text.Json;
using Xunit.Abstractions;
using Xunit.Sdk;

namespace Zumel.Tests.Run;

/// <summary>Reads names of test classes, runs each, and writes a line for every test.</summary>
internal sealed class Worker : LongLivedMarshalByRefObject, IMessageSink, IDisposable
{
    public const string Done = "done";

    /// <summary>All that hold tests, each exactly once.</summary>
    public static IEnumerable<string> Classes => typeof(Worker).Assembly.GetTypes()
        .Where(t => t is { IsClass: true, IsAbstract: false, IsVisible: true } && t.GetMethods().Any(m => m.IsDefined(typeof(FactAttribute), inherit: true)))
        .Select(t => t.FullName!);

    private readonly TextWriter answers = Console.Out;
    private readonly StringWriter told = new();
    private readonly AutoResetEvent finished = new(false);
    private readonly List<IXunitTestCase> found = [];

    public static int Serve()
    {
        using var worker = new Worker();
        Console.SetOut(worker.told);
        Console.SetError(worker.told);
        var assembly = typeof(Worker).Assembly;
        using var framework = new XunitTestFramework(worker);
        using var discoverer = framework.GetDiscoverer(Reflector.Wrap(assembly));
        using var executor = framework.GetExecutor(assembly.GetName());
        while (Console.In.ReadLine() is { } name)
        {
            worker.found.Clear();
            discoverer.Find(name, false, worker, new Options());
            worker.finished.WaitOne();
            executor.RunTests(worker.found, worker, new Options());
            worker.finished.WaitOne();
            worker.answers.WriteLine(Done);
            worker.answers.Flush();
        }
        return 0;
    }

    public void Dispose() => finished.Dispose();

    public bool OnMessage(IMessageSinkMessage message)
    {
        switch (message)
        {
            case ITestCaseDiscoveryMessage { TestCase: IXunitTestCase test }: found.Add(test); break;
            case ITestStarting: told.GetStringBuilder().Clear(); break;
            case ITestPassed passed: Tell(passed, null); break;
            case ITestSkipped skipped: Tell(skipped, null, isSkipped: true); break;
            case ITestFailed failed: Tell(failed, Describe(failed)); break;
            case ITestClassCleanupFailure failed: Fail(failed.TestClass.Class.Name, Describe(failed)); break;
            case IErrorMessage failed: Fail("The test run", Describe(failed)); break;
            case IDiscoveryCompleteMessage or ITestAssemblyFinished: finished.Set(); break;
        }
        return true;
    }

    private void Tell(ITestResultMessage test, string? error, bool isSkipped = false) =>
        Write(new(test.TestClass.Class.Name, test.Test.DisplayName, (float)test.ExecutionTime, error, isSkipped));

    private void Fail(string name, string error) => Write(new(name, name, 0, error));

    private void Write(Result result)
    {
        answers.WriteLine(JsonSerializer.Serialize(result));
        answers.Flush();
    }

    // What went wrong, where in our own code, and the last lines of the game's log.
    private string Describe(IFailureInformation failure)
    {
        var places = failure.StackTraces.SelectMany(Lines).Where(line => line.Contains(":line ")).Take(8);
        var log = Lines(told.ToString()).TakeLast(15);
        return string.Join('\n', failure.Messages.SelectMany(Lines).Concat(places).Concat(log.Select(line => "  | " + line)));
    }

    private static IEnumerable<string> Lines(string? text) => (text ?? "").Split('\n', StringSplitOptions.RemoveEmptyEntries)
        .Where(line => !line.StartsWith("   at Xunit.") && !line.StartsWith("   at System.") && !line.StartsWith("   at InvokeStub"));

    private sealed class Options : ITestFrameworkDiscoveryOptions, ITestFrameworkExecutionOptions
    {
        private readonly Dictionary<string, object?> values = new()
        {
            ["xunit.execution.DisableParallelization"] = true,
            ["xunit.execution.SynchronousMessageReporting"] = true,     // so that log lines belong to their test
        };

        public TValue? GetValue<TValue>(string name) => values.TryGetValue(name, out var value) ? (TValue?)value : default;
        public void SetValue<TValue>(string name, TValue value) => values[name] = value;
    }
}
