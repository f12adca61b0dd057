/// <reference lib="dom.iterable" />
import type { FontSource } from 'expo-font';

/** Names all faces to the browser and waits for the first ones. It fetches another when a text asks for it. */
export async function loadTypefaces(
  files: Readonly<Record<string, FontSource>>,
  first: readonly string[],
): Promise<void> {
  const faces = Object.entries(files).map(([family, file]) => {
    const face = new FontFace(family, `url("${String(file)}")`, { display: 'swap' });
    document.fonts.add(face);
    return face;
  });
  await Promise.all(faces.filter(({ family }) => first.includes(family)).map((face) => face.load()));
}
