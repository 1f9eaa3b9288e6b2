namespace Client;

public sealed partial class RedPointSys
{
    /// <summary>One graph. Only what its initial nodes reach belongs to it.</summary>
    /// <param name="made">The nodes of the running build, of all graphs.</param>
    public sealed class RPDigraph(Dictionary<string, RPDigraphNode> made)
    {
        private readonly OrderedDictionary<string, RPDigraphNode> initialNodeDic = [];
        private bool isInitColor;

        /// <summary>The nearest node of this name below the named initial node, or below the first that has one.</summary>
        public RPDigraphNode? Find(string? name, string? initialName = null)
        {
            if (string.IsNullOrEmpty(name))
            {
                return null;
            }
            if (!string.IsNullOrEmpty(initialName))
            {
                return initialNodeDic.GetValueOrDefault(initialName)?.FindByName(name);
            }
            foreach (var initial in initialNodeDic.Values)
            {
                if (initial.FindByName(name) is { } found)
                {
                    return found;
                }
            }
            return null;
        }

        public void Insert(string? name, RPDigraphNode? parent, bool isInitial)
        {
            if (string.IsNullOrEmpty(name))
            {
                return;
            }
            if (Find(name) is not { } node)
            {
                node = made.GetValueOrDefault(name) ?? (made[name] = new(name));
                if (isInitial)
                {
                    initialNodeDic.TryAdd(name, node);
                }
            }
            parent?.AddChild(node);
        }

        public void RemoveInitialNode(string name) => initialNodeDic.Remove(name);

        /// <summary>Asks the checks of all leaves, once.</summary>
        public void InitDigraphColor()
        {
            if (isInitColor || initialNodeDic.Count == 0)
            {
                return;
            }
            // A check may itself ask for a colour.
            isInitColor = true;
            AllNodes().FindAll(node => node.IsTerminalNode).ForEach(leaf => leaf.SetColor());
        }

        /// <summary>Asks all checks again.</summary>
        /// <param name="tell">Gets the names of those that have changed.</param>
        public void AskAnew(Action<string> tell)
        {
            isInitColor = true;
            foreach (var node in AllNodes())
            {
                var wasRed = node.isRed;
                node.SetColor();
                if (node.isRed != wasRed)
                {
                    tell(node.name!);
                }
            }
        }

        /// <summary>Nothing is red and no dot is bound; the checks stay and are asked again.</summary>
        public void ReSetDigraphColor()
        {
            AllNodes().ForEach(node => node.Forget());
            isInitColor = false;
        }

        public void Clear()
        {
            AllNodes().ForEach(node => node.Delete(withEmptyParents: false));
            initialNodeDic.Clear();
        }

        private List<RPDigraphNode> AllNodes() => [.. initialNodeDic.Values.SelectMany(initial => initial.WithAllBelow()).Distinct()];
    }
}
