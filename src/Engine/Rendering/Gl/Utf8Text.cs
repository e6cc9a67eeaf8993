namespace Velmora.Engine.Rendering;

/// <summary>A text as native code reads it, for the length of a call.</summary>
readonly unsafe ref struct Utf8Text : IDisposable
{
    public readonly sbyte* Pointer;
    public Utf8Text(string text) => Pointer = (sbyte*)System.Runtime.InteropServices.Marshal.StringToCoTaskMemUTF8(text);
    public void Dispose() => System.Runtime.InteropServices.Marshal.FreeCoTaskMem((IntPtr)Pointer);
}
