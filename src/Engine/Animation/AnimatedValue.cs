/*
 * Turns a written path into an object that reads and writes one number of a property. Find walks
 * the names down to a scene object and looks there for the property, and Make picks the conversion
 * between its type and a float. The result is an Of<T>, which binds the accessors once as typed
 * delegates, so that later reads and writes need no reflection and box nothing.
 */
using System.Numerics;
using System.Reflection;
using Velmora.Engine.Maths;
using Velmora.Engine.Scenes;
using Velmora.Engine.Scenes.Templates;

namespace Velmora.Engine.Animation;

/// <summary>
/// A number that a track moves: "knob.localPosition.x" is the place of the object knob, "alpha" a property of a component on the own
/// object. Reading and writing allocate nothing.
/// </summary>
abstract class AnimatedValue
{
    public abstract float Value { get; set; }

    /// <exception cref="FormatException">There is no such thing below the object.</exception>
    public static AnimatedValue Find(SceneObject root, string path)
    {
        var names = path.Split('.');
        var at = root;
        var next = 0;
        // The last name is never taken as an object, so a member is always left to look for.
        // Direct children are tried first; only the first name may lie at any depth. For
        // "knob.localPosition.x" the walk stops at knob when it has no child called localPosition,
        // and "x" remains as the part.
        while (next < names.Length - 1 && (at.Transform.Children.FirstOrDefault(child => IsCalled(child.Object, names[next]))?.Object
            ?? (next == 0 ? Below(root, names[0]) : null)) is { } child)
        {
            at = child;
            next++;
        }
        // Components come before the transform and the transform before the object itself; the
        // first that has a property Make can handle wins.
        foreach (var owner in at.Components.Cast<object>().Append(at.Transform).Append(at))
            if (Member.Find(owner.GetType(), next == names.Length - 1 && names[next] == "active" ? "activeSelf" : names[next]) is { Property: { } property }
                && Make(owner, property, names[(next + 1)..]) is { } value)
                return value;
        throw new FormatException($"{root} has no number \"{path}\" that could be moved.");
    }

    static bool IsCalled(SceneObject target, string name) => target.Name == name || target.Id == name;

    /// <summary>
    /// Goes depth first: a match deep below the first child is found before the second child
    /// itself.
    /// </summary>
    static SceneObject? Below(SceneObject at, string name)
    {
        foreach (var child in at.Transform.Children)
            if (IsCalled(child.Object, name))
                return child.Object;
            else if (Below(child.Object, name) is { } found)
                return found;
        return null;
    }

    static AnimatedValue? Make(object owner, PropertyInfo property, string[] part)
    {
        // x and r give 0, y and g 1, z and b 2, w and a 3. An unknown letter stays -1, as does a
        // part that is missing, longer than one letter or made of several names.
        var axis = part is [{ Length: 1 } letter] ? "xyzwrgba".IndexOf(letter[0]) % 4 : -1;
        // Whole numbers are rounded, with halves going to the even neighbour: 2.5 becomes 2. A
        // type or part that does not fit gives null, and Find tries the next owner.
        return property.PropertyType switch
        {
            var type when type == typeof(float) && part.Length == 0 => new Of<float>(owner, property, static v => v, static (_, x) => x),
            var type when type == typeof(int) && part.Length == 0 => new Of<int>(owner, property, static v => v, static (_, x) => (int)MathF.Round(x)),
            var type when type == typeof(bool) && part.Length == 0 => new Of<bool>(owner, property, static v => v ? 1 : 0, static (_, x) => x >= 0.5f),
            var type when type == typeof(Vector2) && axis is 0 or 1 => new Of<Vector2>(owner, property, v => v[axis], (v, x) => { v[axis] = x; return v; }),
            var type when type == typeof(Vector3) && axis is >= 0 and < 3 => new Of<Vector3>(owner, property, v => v[axis], (v, x) => { v[axis] = x; return v; }),
            var type when type == typeof(Colour) && axis >= 0 => new Of<Colour>(owner, property,
                v => axis switch { 0 => v.R, 1 => v.G, 2 => v.B, _ => v.A },
                (v, x) => axis switch { 0 => v with { R = x }, 1 => v with { G = x }, 2 => v with { B = x }, _ => v with { A = x } }),
            _ => null,
        };
    }

    sealed class Of<T>(object owner, PropertyInfo property, Func<T, float> get, Func<T, float, T> change) : AnimatedValue
    {
        /// <summary>
        /// Accessors that are not public count too. A property without a getter reads as 0.
        /// </summary>
        readonly Func<T>? read = property.GetGetMethod(nonPublic: true)?.CreateDelegate<Func<T>>(owner);
        readonly Action<T> write = property.GetSetMethod(nonPublic: true)!.CreateDelegate<Action<T>>(owner);

        public override float Value
        {
            get => read == null ? 0 : get(read());
            // The whole value is read, changed and written back, so the other axes keep their
            // numbers: y = 5 on (1, 2, 3) writes (1, 5, 3).
            set => write(change(read == null ? default! : read(), value));
        }
    }
}
