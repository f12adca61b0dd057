import { Logger } from '@/platform/log/logger';
import {
  ParserCarouselBanner,
  ParserCarouselNavigation,
  ParserCarouselProduct,
  ParserCarouselTwoOneBanner,
  ParserCMSLinkCollection,
  ParserSingleBanner,
  ParserText,
} from './componentParsers';
import { ParserErrorHandler } from './parserErrors';
import {
  type CmsComponent,
  type CmsContentSlot,
  CmsTypeCode,
  type ContentComponent,
  type ContentSlot,
} from './records';

export interface CmsPageReply {
  contentSlots?: { contentSlot?: CmsContentSlot[] };
}

export interface CmsSlotsReply {
  contentSlot?: CmsContentSlot[];
}

export interface CmsSingleSlotReply {
  component?: CmsComponent[];
}

/** What the parsers need of an HTTP response. */
interface Reply<Body> {
  data?: Body | null;
}

export const ContentSlotOptions = {
  /** Names components of unknown kinds in the developer's console. */
  showFailedParses: false,
};

export const parserMap: Readonly<Record<string, (component: CmsComponent) => ContentComponent | undefined>> = {
  [CmsTypeCode.bannerCollection]: ParserCarouselBanner,
  [CmsTypeCode.twoByOneBannerCollection]: ParserCarouselTwoOneBanner,
  [CmsTypeCode.productCarousel]: ParserCarouselProduct,
  [CmsTypeCode.productGrid]: ParserCarouselProduct,
  [CmsTypeCode.responsiveBanner]: ParserSingleBanner,
  [CmsTypeCode.banner]: ParserSingleBanner,
  [CmsTypeCode.paragraph]: ParserText,
  [CmsTypeCode.navigationCollection]: ParserCarouselNavigation,
  [CmsTypeCode.imageLinkCollection]: ParserCMSLinkCollection,
};

/** Why a reply of the CMS can't be shown. */
class ContentFailure extends Error {
  name = 'Error';
}

/** The slots of a page, in the order of the reply. */
export function extractComponentsForPage({ data }: Reply<CmsPageReply>): ContentSlot[] {
  return parsing(() => slotsIn(data).map(parseSlot));
}

/** Puts the slots of the reply in their places of the list, and gives the list back. */
export function extractComponentsForSlots(slots: ContentSlot[], { data }: Reply<CmsSlotsReply>): ContentSlot[] {
  return parsing(() => {
    if (!data?.contentSlot) throw new ContentFailure("Couldn't find contentSlot data");
    for (const raw of data.contentSlot) {
      const parsed = parseSlot(raw);
      const place = slots.findIndex(({ slotId }) => slotId === parsed.slotId);
      if (place >= 0) slots[place] = parsed;
    }
    return slots;
  });
}

/** Nothing for an empty reply. */
export function extractComponentsForSingleSlot(
  { data }: Reply<CmsSingleSlotReply>,
  slotId: string,
): ContentSlot[] | undefined {
  return parsing(() => {
    const component = data?.component;
    if (!component) throw new ContentFailure("Couldn't find component data");
    return component.length > 0 ? [parseSlot({ slotId, components: { component } })] : undefined;
  });
}

/** Keeps a page's sections, in the order of their positions as texts: "Section10" stands before "Section2". */
export function sortComponents<Response extends Reply<CmsPageReply>>(response: Response): Response {
  const slots = slotsIn(response.data);
  try {
    const sections = slots.filter(({ position }) => position?.startsWith('Section'));
    response.data!.contentSlots!.contentSlot = sections.sort((a, b) =>
      a.position! < b.position! ? -1 : Number(a.position! > b.position!),
    );
    return response;
  } catch (error) {
    throw new ContentFailure(`Failed to sort components: ${String(error)}`);
  }
}

function slotsIn(page: CmsPageReply | null | undefined): CmsContentSlot[] {
  const slots = page?.contentSlots?.contentSlot;
  if (!slots) throw new ContentFailure("Couldn't find contentSlots data");
  return slots;
}

function parsing<Result>(parse: () => Result): Result {
  try {
    const parsedData = parse();
    Logger.info('Parsed Content page', { parsedData });
    return parsedData;
  } catch (error) {
    if (error instanceof ContentFailure) throw error;
    throw new ContentFailure(`Failed to parse home data: ${String(error)}`);
  }
}

function parseSlot({ slotId, components }: CmsContentSlot): ContentSlot {
  ParserErrorHandler.setCurrentSlot(slotId);
  // The server holds components back until they are asked for.
  if (!components?.component?.length) return { slotId, components: null };
  const parsed = components.component.flatMap((component) => parseComponent(component) ?? []);
  return parsed.length > 0 ? { slotId, components: parsed } : { slotId };
}

function parseComponent(component: CmsComponent): ContentComponent | undefined {
  const { typeCode } = component;
  ParserErrorHandler.setCurrentComponent(component);
  const parser = Object.hasOwn(parserMap, typeCode) ? parserMap[typeCode] : undefined;
  if (!parser) {
    if (ContentSlotOptions.showFailedParses) console.warn(`Failed to parse: ${typeCode}`, Object.keys(parserMap));
    return undefined;
  }
  ParserErrorHandler.setCurrentParser(typeCode);
  try {
    return parser(component);
  } catch (error) {
    ParserErrorHandler.sendError('error', true, { message: 'Content threw an error while parsing', error });
    return undefined;
  }
}
