import { Logger } from '@/platform/log/logger';
import type { CmsComponent } from './records';

type ParsedComponent = Pick<CmsComponent, 'typeCode' | 'uid'>;

export interface ParserErrorMeta {
  message?: string;
  meta?: unknown;
  error?: unknown;
}

/** Knows what is being parsed, and tells the log of content that the app can't show; the shopper never hears of it. */
class ParserErrors {
  private slotId?: string;
  private parser?: string;
  private component?: ParsedComponent;

  setCurrentSlot(slotId: string) {
    this.slotId = slotId;
  }

  setCurrentParser(typeCode: string) {
    this.parser = typeCode;
  }

  setCurrentComponent({ typeCode, uid }: ParsedComponent) {
    this.component = { typeCode, uid };
  }

  /** Gives the condition back, so that a parser tests and reports in one step. */
  sendError(level: 'error' | 'warning', condition: boolean, meta: ParserErrorMeta): boolean {
    if (!condition) return false;
    const data = { ...meta, slotId: this.slotId, parser: this.parser, component: this.component };
    if (level === 'error') Logger.error('Content Page parser error', data);
    if (level === 'warning') Logger.warn('Content Page parser warning', data);
    return true;
  }
}

export const ParserErrorHandler = new ParserErrors();
