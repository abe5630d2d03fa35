namespace Zumel.Interface;

/// <summary>Shows the text of one id on the label beside it.</summary>
public class LocalizedText : Component
{
    public string textID = "";

    protected override void FirstFrame() => ResetText();

    public void ResetText()
    {
        if (LangController.instance is { } texts) Get<Label>()?.Text = texts.GetText(textID);
    }
}
