#include screen
#ifdef FRAGMENT
void main()
{
    oColor = texture(_MainTex, vUv);
}
#endif
