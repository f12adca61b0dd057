import { randomBytes } from 'node:crypto';
import { mkdir, readFile, rm, writeFile } from 'node:fs/promises';
import path from 'node:path';
import sharp from 'sharp';
import { invalid } from './refusal';

const NAME = /^[0-9a-f]{32}\.webp$/;
const LONGEST_SIDE = 1200;

/** The photos of returns: beside the state file, or in memory where there is none. Nobody can guess their names. */
export class ReturnPhotos {
  private readonly folder: string | undefined;
  private readonly inMemory = new Map<string, Buffer>();

  constructor(dataDir: string | undefined) {
    this.folder = dataDir && path.join(dataDir, 'return-photos');
  }

  /** Gives its name. It is drawn anew, so that nothing but a bitmap is ever served. */
  async add(base64: string): Promise<string> {
    const bitmap = await bitmapOf(Buffer.from(base64, 'base64')).catch(() => {
      throw invalid('files', 'This file is no picture.');
    });
    const name = `${randomBytes(16).toString('hex')}.webp`;
    if (this.folder) {
      await mkdir(this.folder, { recursive: true });
      await writeFile(path.join(this.folder, name), bitmap, { mode: 0o600 });
    } else this.inMemory.set(name, bitmap);
    return name;
  }

  async read(name: string): Promise<Buffer | undefined> {
    if (!this.folder || !NAME.test(name)) return this.inMemory.get(name);
    return readFile(path.join(this.folder, name)).catch(() => undefined);
  }

  async remove(names: string[]): Promise<void> {
    for (const name of names) {
      if (this.folder) await rm(path.join(this.folder, name), { force: true });
      else this.inMemory.delete(name);
    }
  }
}

const bitmapOf = async (file: Buffer): Promise<Buffer> =>
  sharp(file)
    .rotate()
    .resize(LONGEST_SIDE, LONGEST_SIDE, { fit: 'inside', withoutEnlargement: true })
    .webp({ effort: 2 })
    .toBuffer();
