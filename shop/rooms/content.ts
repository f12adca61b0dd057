/*
 * Answers three read requests for page content: a whole page by its label, several slots by their
 * ids, and the components of one slot. Each handler runs the caller check first, then looks up
 * what was named and passes it to the reply builders with the result of askedFor, which is given
 * the pos of the query. An unknown page or single slot ends in notFound, while unknown ids within
 * a list simply drop out.
 */
import { askedFor } from '../asked';
import { pageNamed, slotOf } from '../range/pages';
import { contentSlots, slotComponents, slotReply } from '../range/replies/content';
import { notFound } from '../refusal';
import type { Room } from '../shop';
import { type Values, numberOf, textOf } from '../values';

type Query = { Querystring: Values };

/** Of a long content page the rest comes when it is asked for. */
const FIRST_SLOTS = 3;

/** Pages that editors make: the home page, content pages and what stands above a category's products. */
export const contentRoom: Room = (app, shop) => {
  app.get<Query>('/telhybris/v2/telvo/cms/pages', async (request) => {
    shop.access.caller(request);
    const { pageLabelOrId, pageType, contentSlotLimit, pos } = request.query;
    const label = textOf(pageLabelOrId);
    const page = pageNamed(label);
    if (!page) throw notFound('page', `There is no page '${label}'`);
    const asked = askedFor(shop, request, pos);
    // The slot limit is settled in steps: a number in contentSlotLimit wins, otherwise a given
    // pageType lifts the limit to Infinity, and with neither of them it is 3.
    return {
      uid: label,
      name: page.name,
      title: page.name,
      contentSlots: contentSlots(label, asked, numberOf(contentSlotLimit) ?? (pageType ? Infinity : FIRST_SLOTS)),
    };
  });

  app.get<Query>('/telhybris/v2/telvo/cms/contentslots', async (request) => {
    shop.access.caller(request);
    const asked = askedFor(shop, request, request.query.pos);
    // An id that slotOf doesn't know becomes an empty array, which flatMap drops, so the known
    // slots keep the order asked for.
    const slots = textOf(request.query.contentSlotId)
      .split(',')
      .flatMap((id) => slotOf(id) ?? []);
    return { contentSlot: slots.map((slot) => slotReply(slot, asked)) };
  });

  app.get<Query>('/telhybris/v2/telvo/cms/contentslot', async (request) => {
    shop.access.caller(request);
    const id = textOf(request.query.contentSlotId);
    const slot = slotOf(id);
    if (!slot) throw notFound('contentSlot', `There is no slot '${id}'`);
    return { slotId: id, component: slotComponents(slot, askedFor(shop, request, request.query.pos)) };
  });
};
