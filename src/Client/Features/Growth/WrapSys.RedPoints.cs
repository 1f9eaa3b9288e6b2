/*
 * Passes red point calls on to RedPointSys, and the hiding of red points to HideRedpointSystem.
 * Two families of methods stand side by side: tree nodes are found by tree id and node name, graph
 * nodes by graph id, node name and the name of an initial node. Where a script supplies the check,
 * its function name is wrapped into a delegate by CheckNamed before it is bound, so both families
 * ask scripts in the same way. No node, colour or binding is kept here.
 */
namespace Client;

/// <summary>Red points. A script's check goes by its name, so it may be defined anew at any time.</summary>
public static partial class WrapSys
{
    /// <summary>
    /// The instance is looked up at each use and not held in a field.
    /// </summary>
    private static RedPointSys RedPoints => RedPointSys.Instance;

    public static void RedPointSys_BindRPNodeLuaFunc(int _tree_id, string _rp_name, string _luafunc_name)
    {
        // An empty name binds nothing and leaves the node's present check as it was; taking a
        // check away is the work of RedPointSys_UnBindRPNodeLuaFunc.
        if (_luafunc_name.Length > 0)
        {
            RedPoints.BindRPNodeFunc(_tree_id, _rp_name, CheckNamed(_luafunc_name));
        }
    }

    /// <summary>
    /// The name is wrapped without a test of its length, and it is not looked up until the check
    /// runs.
    /// </summary>
    public static void RedPointSys_SetGraphNodeFunc(int _graphID, string _nodeName, string _luaFuncName, string _initialNodeName) =>
        RedPoints.SetGraphNodeFunc(_graphID, _nodeName, CheckNamed(_luaFuncName), _initialNodeName);

    /// <summary>
    /// Goes by tree and node, without the function's name, since CheckNamed makes a new delegate
    /// each time and a second one for the same name would not equal the bound one.
    /// </summary>
    public static void RedPointSys_UnBindRPNodeLuaFunc(int _tree_id, string _rp_name) => RedPoints.UnBindRPNodeFunc(_tree_id, _rp_name);

    public static void RedPointSys_BindRPNodeTrans(int _tree_id, string _rp_name, Node? trans) => RedPoints.BindRPNodeTrans(_tree_id, _rp_name, trans);

    public static void RedPointSys_UnBindRPNodeTrans(int _tree_id, string _rp_name, Node? trans) => RedPoints.UnBindRPNodeTrans(_tree_id, _rp_name, trans);

    public static void RedPointSys_UnBindAllRPNodeTrans(int _tree_id, string _rp_name) => RedPoints.UnBindAllRPNodeTrans(_tree_id, _rp_name);

    public static void RedPointSys_UnBindChildrenRPNodesTrans(int _tree_id, string _rp_name) => RedPoints.UnBindChildrenRPNodesTrans(_tree_id, _rp_name);

    public static bool RedPointSys_CheckRedPoint(int _tree_id, string rp_name) => RedPoints.CheckRedPoint(_tree_id, rp_name);

    /// <summary>
    /// The caller decides the colour here; the node's bound check is not called by this method.
    /// </summary>
    public static void RedPointSys_RefreshRPNode(int _tree_id, string _rp_name, bool _isRed) => RedPoints.RefreshRedPoint(_tree_id, _rp_name, _isRed);

    public static void RedPointSys_DynamicCreateNodes(string windowName) => RedPoints.DynamicCreateNodes(windowName);

    public static void RedPointSys_DynamicDeleteNodes(string windowName) => RedPoints.DynamicDeleteNodes(windowName);

    public static void RedPointSys_RegisterRedPoint(int treeID, string childName, string parentName) =>
        RedPoints.RegisterRedPoint(treeID, childName, parentName);

    public static int RedPointSys_GetPrimaryIconTreeIDByName(string name) => RedPoints.GetPrimaryIconTreeIDByName(name);

    public static void RedPointSys_RefreshGrapNodeColor(int _graphID, string _nodeName, bool _color, string _initialNodeName) =>
        RedPoints.RefreshGrapNodeColor(_graphID, _nodeName, _color, _initialNodeName);

    /// <summary>
    /// No colour is handed over, unlike in the overload above, so what the node shows next is
    /// settled inside RedPointSys.
    /// </summary>
    public static void RedPointSys_RefreshGrapNodeColor(int _graphID, string _nodeName, string _initialNodeName) =>
        RedPoints.RefreshGrapNodeColor(_graphID, _nodeName, _initialNodeName);

    public static bool RedPointSys_GetGraphNodeColor(int _graphID, string _nodeName, string _initialNodeName) =>
        RedPoints.GetGraphNodeColor(_graphID, _nodeName, _initialNodeName);

    /// <summary>
    /// In each graph method the initial node's name comes last, so an added flag such as this one
    /// stands before it.
    /// </summary>
    public static void RedPointSys_BindGraphNodeTrans(int _graphID, string _nodeName, Node? _trans, bool _needSetStatus, string _initialNodeName) =>
        RedPoints.BindGraphNodeTrans(_graphID, _nodeName, _trans, _needSetStatus, _initialNodeName);

    public static void RedPointSys_UnBindGraphNodeTrans(int _graphID, string _nodeName, Node? _trans, string _initialNodeName) =>
        RedPoints.UnBindGraphNodeTrans(_graphID, _nodeName, _trans, _initialNodeName);

    /// <summary>
    /// Hands a status over along with the node; the shorter overload leaves it to RedPointSys.
    /// </summary>
    public static void RedPointSys_UnBindGraphNodeTrans(int _graphID, string _nodeName, Node? _trans, bool _transStatus, string _initialNodeName) =>
        RedPoints.UnBindGraphNodeTrans(_graphID, _nodeName, _trans, _transStatus, _initialNodeName);

    public static void RedPointSys_UnBindAllGraphNodeTrans(int _graphID, string _nodeName, string _initialNodeName) =>
        RedPoints.UnBindAllGraphNodeTrans(_graphID, _nodeName, _initialNodeName);

    public static void RedPointSys_UnBindAllGraphNodeTrans(int _graphID, string _nodeName, bool _transStatus, string _initialNodeName) =>
        RedPoints.UnBindAllGraphNodeTrans(_graphID, _nodeName, _transStatus, _initialNodeName);

    public static void RedPointSys_UnBindGraphNodeTransInChildren(int _graphID, string _nodeName, string _initialNodeName) =>
        RedPoints.UnBindGraphNodeTransInChildren(_graphID, _nodeName, _initialNodeName);

    public static void RedPointSys_UnBindGraphNodeTransInChildren(int _graphID, string _nodeName, bool _transStatus, string _initialNodeName) =>
        RedPoints.UnBindGraphNodeTransInChildren(_graphID, _nodeName, _transStatus, _initialNodeName);

    /// <summary>
    /// The param is passed on as a bare object, so which type suits which kind is settled between
    /// the caller and HideRedpointSystem.
    /// </summary>
    public static bool HideRedpointSys_CheckShowRedpoint(HideRedpointSysType type, object param) => HideRedpointSystem.Instance.CheckShowRedpoint(type, param);

    public static void HideRedpointSys_OpenNodeName(HideRedpointSysType type, object param) => HideRedpointSystem.Instance.OpenNodeName(type, param);

    /// <summary>
    /// Keeps only the name and calls the script afresh at each check. The point is red when the
    /// first returned value is the boolean true itself; later values are ignored. With no script
    /// manager, no result or an empty result the answer is false.
    /// </summary>
    private static Func<bool> CheckNamed(string function) => () => LuaScriptMgr.Instance?.CallLuaFunction(function) is [true, ..];
}
