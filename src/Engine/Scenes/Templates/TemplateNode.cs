namespace Velmora.Engine.Scenes.Templates;

/// <summary>One element of a template's file: what it says, and where it says it.</summary>
sealed class TemplateNode(TemplateFile file, string name, int line)
{
    public TemplateFile File { get; } = file;
    public string Name { get; } = name;
    public int Line { get; } = line;
    public List<TemplateAttribute> Attributes { get; } = [];
    public List<TemplateNode> Children { get; } = [];

    public override string ToString() => Name;
}

/// <summary>Keeps its file, because a part may be given attributes by the template that uses it.</summary>
sealed record TemplateAttribute(TemplateFile File, string Name, string Text, int Line)
{
    public FormatException Error(string problem) => File.Error(problem, Line);
}
