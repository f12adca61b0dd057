import { RenderHTML } from '@native-html/render';
import { useAppSize } from '@/ui/appSize';

const FACE = 'Quillon';
const STYLE = `font-family: '${FACE}', 'sans-serif'; font-size: 14px; color: #111`;

/** Draws lines of plain text with character entities. The renderer is large, so this file is loaded when it is needed. */
export default function DescriptionText({ lines }: { lines: readonly string[] }) {
  const { width } = useAppSize();
  const html = lines.map((line) => `<div style="${STYLE}">${line || '<br/>'}</div>`).join('');
  return (
    <RenderHTML
      source={{ html }}
      contentWidth={width - 40}
      systemFonts={[FACE]}
      baseStyle={{ lineHeight: 20 }}
      defaultTextProps={{ allowFontScaling: false }}
    />
  );
}
