import { navigateToReturnPolicy } from '@/navigation/navigation';
import { hostNameOf, SupportContact } from '../../supportContact';

/** Opens a page of the app, or an address outside it. */
type Link = { text: string } & ({ onPress: () => void } | { url: { type?: 'tel'; link: string } });

export type Span = string | Link | { emphasis: Span[] };

/** A paragraph with links or an address in it, which the shopper can select and copy. */
interface RichParagraph {
  spans: Span[];
}

export interface Question {
  question: string;
  /** A text is a plain paragraph, and a list has its bullet items. */
  answer: (string | RichParagraph | string[])[];
}

const woven = (texts: TemplateStringsArray, spans: Span[]) =>
  texts.flatMap((text, place) => [text, spans[place] ?? '']);

export const rich = (texts: TemplateStringsArray, ...spans: Span[]): RichParagraph => ({ spans: woven(texts, spans) });

export const emphasis = (texts: TemplateStringsArray, ...spans: Span[]): Span => ({ emphasis: woven(texts, spans) });

export const webLink = (link: string, text = hostNameOf(link)): Link => ({ text, url: { link } });

export const supportNumber: Link = {
  text: SupportContact.number,
  url: { type: 'tel', link: SupportContact.numberToDial },
};

export const webShop = webLink(SupportContact.webShop);

export const returnPolicy: Link = { text: 'Return Policy', onPress: navigateToReturnPolicy };
