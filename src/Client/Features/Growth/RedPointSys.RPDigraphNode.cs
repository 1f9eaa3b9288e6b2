namespace Client;

public sealed partial class RedPointSys
{
    /// <summary>A place that is red or clear, with the dots that show it.</summary>
    public sealed class RPDigraphNode(string nodeName)
    {
        private static readonly List<RPDigraphNode> s_walk = [];

        private readonly List<RPDigraphNode> childs = [], parents = [];
        private readonly List<Node> translist = [];

        /// <summary>None once it was deleted.</summary>
        public string? name { get; private set; } = nodeName;

        public bool isRed { get; private set; }

        /// <summary>Says whether it is red.</summary>
        public Func<bool>? func { get; set; }

        /// <summary>Whether the player can go where it leads to. As long as he can't, what lies above stays clear.</summary>
        public Func<bool>? IsOpen { get; set; }

        public bool IsTerminalNode => childs.Count == 0;

        /// <summary>A link that would close a circle isn't made.</summary>
        public void AddChild(RPDigraphNode child)
        {
            if (!childs.Contains(child) && !child.WithAllBelow().Contains(this))
            {
                childs.Add(child);
                child.parents.Add(this);
            }
        }

        public RPDigraphNode? FindByName(string wanted)
        {
            s_walk.Clear();
            s_walk.Add(this);
            for (var i = 0; i < s_walk.Count; i++)
            {
                if (s_walk[i].name == wanted)
                {
                    return s_walk[i];
                }
                s_walk.AddRange(s_walk[i].childs);
            }
            return null;
        }

        /// <summary>The nearest first.</summary>
        public List<RPDigraphNode> WithAllBelow()
        {
            List<RPDigraphNode> all = [this];
            for (var i = 0; i < all.Count; i++)
            {
                all.AddRange(all[i].childs);
            }
            return all;
        }

        /// <summary>Takes the colour that its check answers, if it has one.</summary>
        public void SetColor()
        {
            if (func != null)
            {
                SetColor(func());
            }
        }

        /// <summary>Red reaches all above it; clear those that have no other red child, and whose own check agrees.</summary>
        public void SetColor(bool _newcolor)
        {
            if (isRed == _newcolor || (!_newcolor && GetAllChildMergeColor()))
            {
                return;
            }
            isRed = _newcolor;
            SetAllTransStatus(isRed);
            Rise();
        }

        /// <summary>Tells those above of its colour.</summary>
        public void Rise()
        {
            foreach (var parent in isRed && !CountsAsRed ? [] : parents)
            {
                parent.SetColor(isRed || parent.func?.Invoke() == true);
            }
        }

        public bool GetAllChildMergeColor() => childs.Exists(child => child.CountsAsRed);

        /// <returns>False for a dot that is missing or destroyed.</returns>
        public bool BindTrans(Node? trans)
        {
            if (trans is not { IsDestroyed: false })
            {
                return false;
            }
            translist.RemoveAll(dot => dot.IsDestroyed || dot == trans);
            translist.Add(trans);
            return true;
        }

        /// <param name="trans">The dot.</param>
        /// <param name="status">How it is left; as it is, if none.</param>
        public void UnBindTrans(Node? trans, bool? status)
        {
            if (trans != null && translist.Remove(trans) && status is { } shown && !trans.IsDestroyed)
            {
                trans.SetActive(shown);
            }
        }

        public void UnBindAllTrans(bool? status)
        {
            if (status is { } shown)
            {
                SetAllTransStatus(shown);
            }
            translist.Clear();
        }

        /// <summary>Loses its colour and its dots, and tells nobody.</summary>
        public void Forget()
        {
            isRed = false;
            UnBindAllTrans(false);
        }

        /// <summary>Goes with all below it. A parent that stays is no longer red on its account.</summary>
        public void Delete(bool withEmptyParents)
        {
            translist.Clear();
            foreach (var child in childs.ToArray())
            {
                child.parents.Remove(this);
                child.Delete(withEmptyParents);
            }
            childs.Clear();
            SetColor(false);
            var above = parents.ToArray();
            parents.Clear();
            (name, func) = (null, null);
            foreach (var parent in above)
            {
                parent.childs.Remove(this);
                if (withEmptyParents && parent.IsTerminalNode)
                {
                    parent.Delete(withEmptyParents);
                }
            }
        }

        private bool CountsAsRed => isRed && IsOpen?.Invoke() != false;

        private void SetAllTransStatus(bool active)
        {
            translist.RemoveAll(dot => dot.IsDestroyed);
            foreach (var dot in translist)
            {
                dot.SetActive(active);
            }
        }
    }
}
