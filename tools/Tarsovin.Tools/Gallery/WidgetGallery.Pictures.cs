namespace Tarsovin.Tools;

static partial class WidgetGallery
{
    static readonly Picture Landscape = Svg(
        """
        <svg xmlns="http://www.w3.org/2000/svg" width="400" height="100">
          <rect width="400" height="100" fill="#F0B878"/><circle cx="250" cy="36" r="16" fill="#FFF3D6"/>
          <path d="M0 62 50 30 110 58 170 26 240 60 320 34 400 56V100H0Z" fill="#D39A6C"/>
          <path d="M0 78 90 60 200 80 300 62 400 76V100H0Z" fill="#8A5A40"/>
        </svg>
        """
    );

    static Picture Plaque()
    {
        var picture = Svg(
            """
            <svg xmlns="http://www.w3.org/2000/svg" width="48" height="48">
              <path d="M14 2H34L46 14V34L34 46H14L2 34V14Z" fill="#3A3129" stroke="#E8B64C" stroke-width="3"/>
            </svg>
            """
        );
        picture.Border = new(16);
        return picture;
    }

    static Picture Svg(string text) =>
        Picture.FromSvg(text) ?? throw new FormatException("A sample picture is not SVG.");
}
