import { recordOutside } from '../outsideRecords';
import type { CrashService } from './services';

const attributes: Record<string, string> = {};
let lines: string[] = [];

export const crashlyticsLocal: CrashService = {
  crash() {
    // Out of reach of any handler that a caller may have around it.
    setTimeout(() => {
      throw new Error('Test crash');
    });
  },
  log(line) {
    lines = [...lines, line].slice(-64);
  },
  recordError(error, name = error.name) {
    const { message, stack } = error;
    recordOutside('crashes', { name, message, stack, log: lines, attributes: { ...attributes } });
  },
  async setAttributes(added) {
    Object.assign(attributes, added);
  },
};
