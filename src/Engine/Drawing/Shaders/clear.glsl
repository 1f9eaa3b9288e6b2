#include screen
#ifdef FRAGMENT
void main()
{
    oColor = vec4(0.0);
}
#endif
