/*
 * Fills id and num in one call, beside an empty constructor.
 */
namespace tarvo;

public partial class CSItem
{
    public CSItem()
    {
    }

    public CSItem(int id, int num)
    {
        this.id = id;
        this.num = num;
    }
}
