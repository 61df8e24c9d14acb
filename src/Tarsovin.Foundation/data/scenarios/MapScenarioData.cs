namespace com.vantorstudios.foundation;

/// <summary>
/// A region for the scenario editor, which this program does not have: the mesh and the initial values of each zone.
/// </summary>
public class MapScenarioData
{
    public List<Zone> zones = [];
    public Vector2 worldSize;

    /// <summary>The <see cref="textureSize"/> that the data was first made for.</summary>
    public Vector2 oldTextureSize;

    /// <summary>The size of the picture on the editor's minimap.</summary>
    public Vector2 textureSize;

    [Serializable]
    public class Zone : IExcelCreatable
    {
        public string ident = "";
        public SvgPolygon outline = new(Vector2.Zero, []);
        public Vector3[] outlineMesh = [];
        public Vector2[] outlineMeshUV1 = [];
        public Vector2[] outlineMeshUV2 = [];
        public Vector3[] fillMesh = [];
        public Vector2[] fillMeshUV1 = [];
        public Vector2[] fillMeshUV2 = [];
        public int[] fillTriangles = [];
        public Vector2 position;
        public sources.CoreZoneType.Type coreZoneType;

        [FromSpreadsheet]
        public string base_terrain = "";

        [FromSpreadsheet]
        public string real_zone_name = "";

        [FromSpreadsheet]
        public float gov_support_perc;

        [FromSpreadsheet]
        public float taliban_bias;

        [FromSpreadsheet]
        public int initial_population;

        public void PostCSVLoad(CSVContainer csv, int row) { }

        public Mesh ConvertOutlineToMesh() => ConvertToMesh(outlineMesh, outlineMeshUV1, outlineMeshUV2);

        public Mesh ConvertFillToMesh() => Build(fillTriangles.Chunk(3), fillMesh, fillMeshUV1, fillMeshUV2);

        /// <summary>
        /// Each triangle starts at the last corner of the previous one. This is not the usual triangle strip, in which
        /// neighbours share two corners.
        /// </summary>
        public Mesh ConvertToMesh(Vector3[] positions, Vector2[] uv1, Vector2[] uv2)
        {
            var triangles = Enumerable
                .Range(0, (positions.Length - 1) / 2)
                .Select(n => new[] { 2 * n, 2 * n + 1, 2 * n + 2 });
            return Build(triangles, positions, uv1, uv2);
        }

        static Mesh Build(IEnumerable<int[]> triangles, Vector3[] positions, Vector2[] uv1, Vector2[] uv2)
        {
            var builder = new MeshBuilder(positions.Length);
            foreach (var corners in triangles)
                builder.AddTriangle(At(corners[0]), At(corners[1]), At(corners[2]));
            return builder.ToMesh(recalculateNormals: false, recalculateTangents: false, recalculateBounds: false);

            Vertex At(int index) => new(positions[index], uv1[index], uv2[index]) { color = Color.White };
        }
    }
}
