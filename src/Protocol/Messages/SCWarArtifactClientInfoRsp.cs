/*
 * Sets type_id, grade and star in one call, beside an empty constructor.
 */
namespace tarvo;

public partial class SCWarArtifactClientInfoRsp
{
    public SCWarArtifactClientInfoRsp()
    {
    }

    public SCWarArtifactClientInfoRsp(int type, int grade, int star)
    {
        type_id = type;
        this.grade = grade;
        this.star = star;
    }
}
