    // Three rows of the matrix that places this corner: of the whole mesh, or mixed from its bones.
    int first = int(uItems.x) + gl_InstanceID * int(uItems.y);
#ifdef SKINNED
    vec4 x = vec4(0.0), y = vec4(0.0), z = vec4(0.0);
    for (int i = 0; i < 4; i++)
    {
        if (aWeights[i] > 0.0)
        {
            int row = first + int(aBones[i]) * 3;
            x += texelFetch(uPlacements, row) * aWeights[i];
            y += texelFetch(uPlacements, row + 1) * aWeights[i];
            z += texelFetch(uPlacements, row + 2) * aWeights[i];
        }
    }
#else
    vec4 x = texelFetch(uPlacements, first);
    vec4 y = texelFetch(uPlacements, first + 1);
    vec4 z = texelFetch(uPlacements, first + 2);
#endif
