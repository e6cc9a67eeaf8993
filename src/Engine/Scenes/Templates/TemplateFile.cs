/*
 * Reads an XML file into a tree of TemplateNode, in which each element and attribute keeps its
 * line for later error messages. Read opens the file, and ReadNode calls itself for every nested
 * element. Broken XML and misplaced text both end in a FormatException made by Error.
 */
using System.Xml;

namespace Velmora.Engine.Scenes.Templates;

/// <summary>A template as it was read; nothing of it depends on the scene it is used in.</summary>
sealed class TemplateFile
{
    TemplateFile(string path, string shownName) => (Path, ShownName) = (path, shownName);

    /// <summary>The name by which game code asks for it.</summary>
    public string Path { get; }
    /// <summary>
    /// The path as error messages show it: "parts/row" becomes "content/parts/row.xml".
    /// </summary>
    public string ShownName { get; }
    public TemplateNode Root { get; private set; } = null!;

    public FormatException Error(string problem, int line) => new($"{ShownName}, line {line}: {problem}");

    public static TemplateFile Read(string path, string file)
    {
        var template = new TemplateFile(path, $"content/{path}.xml");
        var settings = new XmlReaderSettings
        {
            IgnoreComments = true,
            IgnoreWhitespace = true,
            IgnoreProcessingInstructions = true,
            DtdProcessing = DtdProcessing.Prohibit,
        };
        try
        {
            using var reader = XmlReader.Create(file, settings);
            // Passes over the XML declaration, so that ReadNode begins on the root element.
            reader.MoveToContent();
            template.Root = template.ReadNode(reader);
        }
        catch (XmlException broken)
        {
            throw template.Error(broken.Message, broken.LineNumber);
        }
        return template;
    }

    /// <summary>
    /// Expects the reader on a start tag and leaves it on the matching end tag, or on the element
    /// itself if that is empty.
    /// </summary>
    TemplateNode ReadNode(XmlReader reader)
    {
        var lines = (IXmlLineInfo)reader;
        var node = new TemplateNode(this, reader.Name, lines.LineNumber);
        // Must be asked before moving to the attributes, because afterwards the reader answers for
        // the attribute.
        var isEmpty = reader.IsEmptyElement;
        while (reader.MoveToNextAttribute())
            node.Attributes.Add(new(this, reader.Name, reader.Value, lines.LineNumber));
        if (isEmpty)
            return node;
        // Each nested call uses up its child's end tag, so the end tag seen here is this element's
        // own.
        while (reader.Read() && reader.NodeType != XmlNodeType.EndElement)
            if (reader.NodeType == XmlNodeType.Element)
                node.Children.Add(ReadNode(reader));
            else if (reader.NodeType is XmlNodeType.Text or XmlNodeType.CDATA)
                throw Error($"\"{reader.Value.Trim()}\" stands between elements. Write texts as attributes.", lines.LineNumber);
        return node;
    }
}
