namespace Torvik.Quenbar.Engine.Scenes;

/// <summary>
/// Builds scene objects from authored trees. `Pos_1` is a path from the object itself, which is `.`; `#Device_1/Pos_1` one
/// from the template's root, whose upper parts may be left out. `./` begins an address in the template's folder, a child
/// element named like a field holds a record of it.
/// </summary>
public sealed class Templates
{
    const int DeepestUse = 16;

    /// <summary>Makes an instance; without a template there is none, which is logged once.</summary>
    /// <param name="keepName">Else its name ends in "(Clone)".</param>
    public SceneObject? Create(string address, SceneObject? parent = null, bool keepName = false)
    {
        if (Game.Current.Content.Node(address) is not { } node) return null;
        var name = node["name"] ?? Path.GetFileNameWithoutExtension(address);
        return Create(node, address, parent, keepName ? name : name + "(Clone)");
    }

    public SceneObject Create(ContentNode node, string address, SceneObject? parent, string name)
    {
        var (build, root) = (new Build(), new SceneObject(name, parent));
        build.Read(root, node, address);
        build.Finish(root);
        return root;
    }

    /// <summary>For the content check: builds a template only to report its faults; OnCreate is never called.</summary>
    /// <param name="inspect">Looks at the linked objects before they are destroyed.</param>
    public void Check(string address, Action<SceneObject>? inspect = null)
    {
        if (Game.Current.Content.Node(address) is not { } node) return;
        var (build, root) = (new Build(), new SceneObject(address));
        build.Read(root, node, address);
        build.Link(root);
        inspect?.Invoke(root);
        root.DestroyNow();
    }

    /// <summary>
    /// Builds an object that was authored as inactive once more, as its own element describes it. Paths with `#` lead into the
    /// template that the original belongs to, all others into the copy.
    /// </summary>
    public static SceneObject Copy(SceneObject original, SceneObject? parent)
    {
        if (original.Origin is not var (node, file, root))
            throw new InvalidOperationException($"'{original.Path}' cannot be copied: it is not authored with active=\"false\"");
        var (build, copy) = (new Build(), new SceneObject(original.Name + "(Clone)", parent));
        build.Read(copy, node, file);
        build.Finish(root);
        return copy;
    }

    /// <summary>One instance on its way: components are created only when all fields are set.</summary>
    sealed class Build
    {
        readonly Dictionary<SceneComponent, string> _made = [];   // and the file that each came from
        readonly List<(SceneObject At, object Target, ContentField Field, string Value, ContentNode Node, string File)> _links = [];
        SceneObject _root = null!;

        public void Read(SceneObject root, ContentNode node, string file)
        {
            _root = root;
            if (node["of"] == null) Fill(root, node, file, 0);
            else FillLike(root, node, file, 0);
        }

        void Fill(SceneObject thing, ContentNode node, string file, int depth)
        {
            foreach (var (key, value) in node.Settings) SetObject(thing, key, value, node, file);
            if (!thing.IsActive) thing.Origin = (node, file, _root);
            foreach (var child in node.Children)
            {
                if (child.Name == "object") FillChild(thing, child, file, depth);
                else if (child.Name == "use") Use(thing, child, file, depth);
                else AddComponent(thing, child, file);
            }
        }

        /// <summary>An object of the same name is there already when this overrides a used template.</summary>
        void FillChild(SceneObject parent, ContentNode node, string file, int depth)
        {
            var name = node["name"] ?? "Object";
            Fill((depth > 0 ? parent.Find(name) : null) ?? new SceneObject(name, parent), node, file, depth);
        }

        void Use(SceneObject parent, ContentNode node, string file, int depth) =>
            FillLike(new SceneObject(node["name"] ?? Path.GetFileNameWithoutExtension(node["of"] ?? ""), parent), node, file, depth);

        /// <summary>First all that another template says, then what is different here.</summary>
        void FillLike(SceneObject thing, ContentNode node, string file, int depth)
        {
            var used = ContentPath.From(file, node["of"] ?? "");
            if (depth > DeepestUse
                || Game.Current.Content.Node(used) is not { } template) { Fault(file, node, $"there is no template '{used}'"); return; }
            if (template["of"] == null) Fill(thing, template, used, depth + 1);
            else FillLike(thing, template, used, depth + 1);
            Fill(thing, node, file, depth + 1);
        }

        static void SetObject(SceneObject thing, string key, string value, ContentNode node, string file)
        {
            try
            {
                switch (key)
                {
                    case "name" or "of": break;
                    case "at": thing.Position = (Vector3)ContentValue.Read(typeof(Vector3), value); break;
                    case "turn": thing.Rotation = ContentValue.Number(value); break;
                    case "scale": thing.Scale = new(ContentValue.Pair(value), 1); break;
                    case "alpha": thing.Alpha = ContentValue.Number(value); break;
                    case "active": thing.IsActive = ContentValue.Flag(value); break;
                    default: Fault(file, node, $"an object has no '{key}'"); break;
                }
            }
            catch (FormatException error) { Fault(file, node, $"{key}: {error.Message}"); }
        }

        void AddComponent(SceneObject thing, ContentNode node, string file)
        {
            if (Game.Current.Types.Find<SceneComponent>(node.Name) is not { } type)
            {
                Fault(file, node, $"there is no component '{node.Name}'");
                return;
            }
            // A component that came with a used template gets other fields; one of the same file gets a sister.
            var component = thing.Components.FirstOrDefault(one =>
                one.GetType() == type && _made.TryGetValue(one, out var origin) && origin != file);
            if (component == null)
            {
                component = (SceneComponent)Activator.CreateInstance(type)!;
                thing.Attach(component);
                _made.Add(component, file);
            }
            SetFields(thing, component, node, file);
        }

        void SetFields(SceneObject at, object target, ContentNode node, string file)
        {
            foreach (var (key, value) in node.Settings)
            {
                if (Game.Current.ContentFields.Find(target.GetType(), key) is not { } field)
                {
                    Fault(file, node, $"{target.GetType().Name} has no '{key}'");
                    continue;
                }
                if (IsLink(field.Type)) { _links.Add((at, target, field, value, node, file)); continue; }
                try
                {
                    field.Set(
                        target,
                        ContentValue.Read(
                            field.Type, field.Type == typeof(string) ? ContentPath.From(file, value) : Addresses(value, file)));
                }
                catch (FormatException error) { Fault(file, node, $"{key}: {error.Message}"); }
            }
            foreach (var records in node.Children.GroupBy(child => child.Name)) SetRecords(at, target, [.. records], file);
        }

        void SetRecords(SceneObject at, object target, ContentNode[] records, string file)
        {
            if (Game.Current.ContentFields.Find(target.GetType(), records[0].Name) is not { } field)
            {
                Fault(file, records[0], $"{target.GetType().Name} has no '{records[0].Name}'");
                return;
            }
            var element = ContentValue.ElementOf(field.Type);
            var made = records.Select(record =>
            {
                var value = Activator.CreateInstance(element ?? field.Type)!;
                SetFields(at, value, record, file);
                return (object?)value;
            }).ToArray();
            field.Set(target, element == null ? made[0] : ContentValue.MakeList(field.Type, element, made));
        }

        /// <summary>Hands over the objects and components that fields ask for, now that all of them stand.</summary>
        public void Link(SceneObject root)
        {
            foreach (var (at, target, field, value, node, file) in _links)
            {
                try { field.Set(target, Link(root, at, field.Type, value)); }
                catch (FormatException error) { Fault(file, node, $"{field.Name.TrimStart('_')}: {error.Message}"); }
            }
        }

        public void Finish(SceneObject root)
        {
            Link(root);
            foreach (var component in _made.Keys) component.Create();
        }

        static bool IsLink(Type type)
        {
            type = ContentValue.ElementOf(type) ?? type;
            return type == typeof(SceneObject) || typeof(SceneEvent).IsAssignableFrom(type)
                || typeof(SceneComponent).IsAssignableFrom(type) || type.IsInterface && !type.IsGenericType;
        }

        static object Link(SceneObject root, SceneObject at, Type type, string value)
        {
            if (typeof(SceneEvent).IsAssignableFrom(type)) return Calls(root, at, type, value);
            if (ContentValue.ElementOf(type) is not { } element) return Find(root, at, type, value);
            return ContentValue.MakeList(
                type, element,
                [
                    .. value.Split(',', StringSplitOptions.TrimEntries | StringSplitOptions.RemoveEmptyEntries)
                    .Select(one => (object?)Find(root, at, element, one))
                ]);
        }

        static object Find(SceneObject root, SceneObject at, Type type, string path)
        {
            var thing = (path switch
            {
                "#" => root,
                "." => at,
                ['#', .. var below] => root.Find(below) ?? root.FindAnywhere(below),
                _ => at.Find(path),
            }) ?? throw new FormatException($"there is no object '{path}'");
            if (type == typeof(SceneObject)) return thing;
            return thing.Get(type) ?? throw new FormatException($"'{path}' has no {type.Name}");
        }

        /// <summary>`#Lid:TrashLid.Open; #Lamp:Lamp.Switch(true); #Jug:Jug.Fill(.)` calls public methods, with one value at most.</summary>
        static SceneEvent Calls(SceneObject root, SceneObject at, Type eventType, string value)
        {
            var calls = (SceneEvent)Activator.CreateInstance(eventType)!;
            foreach (var call in value.Split(';', StringSplitOptions.TrimEntries | StringSplitOptions.RemoveEmptyEntries))
                calls.AddReceiver(Call(root, at, call, eventType.GenericTypeArguments));
            return calls;
        }

        /// <param name="brought">The class of the value that the event brings, if it brings one.</param>
        static Action<object?> Call(SceneObject root, SceneObject at, string call, Type[] brought)
        {
            var colon = call.IndexOf(':');
            var (dot, bracket) = (call.IndexOf('.', colon + 1), call.IndexOf('('));
            if (colon < 0 || dot < 0) throw new FormatException($"'{call}' is no call like #Lid:TrashLid.Open");
            var type = Game.Current.Types.Find<SceneComponent>(call[(colon + 1)..dot])
                ?? throw new FormatException($"there is no component '{call[(colon + 1)..dot]}'");
            var component = Find(root, at, type, call[..colon]);
            var name = bracket < 0 ? call[(dot + 1)..] : call[(dot + 1)..bracket];
            if (bracket < 0 && brought.Length > 0 && type.GetMethod(name, brought) is { } receiver)
                return value => receiver.Invoke(component, [value]);
            var method = type.GetMethods().FirstOrDefault(one => one.Name == name && one.GetParameters().Length == (bracket < 0 ? 0 : 1))
                ?? throw new FormatException($"{type.Name} has no {name}");
            object[] values = bracket < 0 ? [] : [Value(method.GetParameters()[0].ParameterType, call[(bracket + 1)..^1])];
            return _ => method.Invoke(component, values);

            object Value(Type wanted, string text) => IsLink(wanted) ? Link(root, at, wanted, text) : ContentValue.Read(wanted, text);
        }

        static void Fault(string file, ContentNode node, string what) => Game.Current.Content.Fault(file, node, what);

        static string Addresses(string value, string file) =>
            value.Contains("./", StringComparison.Ordinal)
                ? string.Join(',', value.Split(',', StringSplitOptions.TrimEntries).Select(one => ContentPath.From(file, one)))
                : value;
    }
}
