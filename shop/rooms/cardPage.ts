import type { FastifyReply, FastifyRequest } from 'fastify';
import { type Order, totalsOfOrder } from '../orders';
import { type Attempt, PAYMENT_MODES } from '../payments';
import { groupedMoney } from '../range/replies/common';
import type { Room } from '../shop';
import { textOf, type Values } from '../values';
import { webPage } from './webPages';

const PROVIDER = '/card-page';
export const PAYMENT_RESPONSE = '/telhybris/v2/telvo/paymentResponse';

const REASONS = ['Insufficient funds', 'Card expired', 'Declined by the bank'];

type Step = 'pay' | 'handle3DSMethodRequestPostBack' | 'authorise' | 'authenticate' | 'cancelRedirect' | 'wait';

/** The path of one of the provider's pages. */
export const cardPagePath = (step: Step, { session }: Attempt) => `${PROVIDER}/${step}.do?session=${session}`;

const resultPath = ({ session }: Attempt) => `${PAYMENT_RESPONSE}?session=${session}`;

type PageRequest = FastifyRequest<{ Querystring: Values; Body: Values | undefined }>;

interface Visit {
  attempt: Attempt;
  order: Order;
  form: Values;
}

/** The payment provider's pages. They ask for no card: whoever tries the app says how the payment ends. */
export const cardPageRoom: Room = (app, shop) => {
  const { payments } = shop;

  const route = (method: 'GET' | 'POST', step: Step, answer: (visit: Visit, reply: FastifyReply) => FastifyReply) =>
    app.route({
      method,
      url: `${PROVIDER}/${step}.do`,
      handler: async (request: PageRequest, reply) => {
        const found = payments.find(textOf(request.query.session));
        if (!found) return show(reply.code(404), 'Unknown payment', '');
        // A payment that has ended has no pages any more.
        if (found.attempt.outcome) return reply.redirect(resultPath(found.attempt), 303);
        return answer({ ...found, form: request.body ?? {} }, reply);
      },
    });

  const decide = ({ attempt, order, form }: Visit) => {
    if (form.answer === 'approve') payments.approve(attempt, order);
    else payments.decline(attempt, REASONS.find((reason) => reason === form.reason) ?? 'Declined');
  };

  route('GET', 'pay', ({ attempt, order }, reply) =>
    show(
      reply,
      PAYMENT_MODES.find(({ code }) => code === order.paymentMode)?.name ?? 'Payment',
      `${summary(order)}${answers(cardPagePath('authorise', attempt))}
${button(cardPagePath('handle3DSMethodRequestPostBack', attempt), '3-D Secure')}
${button(cardPagePath('wait', attempt), 'No answer')}
${button(cardPagePath('cancelRedirect', attempt), 'Cancel')}`,
    ),
  );

  route('POST', 'authorise', (visit, reply) => {
    decide(visit);
    return reply.redirect(resultPath(visit.attempt), 303);
  });

  route('POST', 'handle3DSMethodRequestPostBack', ({ attempt, order }, reply) =>
    show(reply, 'Your bank asks', `${summary(order)}${answers(cardPagePath('authenticate', attempt))}`),
  );

  // The bank's page returns by a link, which it follows by itself.
  route('POST', 'authenticate', (visit, reply) => {
    decide(visit);
    return show(
      reply,
      'One moment',
      `<p><a href="${resultPath(visit.attempt)}">Back to Telvo</a></p>
<script>onload = () => setTimeout(() => document.querySelector('a').click(), 200)</script>`,
    );
  });

  route('POST', 'cancelRedirect', ({ attempt }, reply) => {
    payments.decline(attempt, 'Cancelled');
    return show(reply, 'Payment cancelled', '');
  });

  route('POST', 'wait', (_visit, reply) => show(reply.code(504), 'The bank does not answer', ''));
};

const show = (reply: FastifyReply, title: string, body: string) =>
  reply
    .header('cache-control', 'no-store')
    .type('text/html; charset=utf-8')
    .send(webPage(title.replaceAll('&', '&amp;'), `${STYLE}${body}`));

const STYLE = `<style>
  h1 { font-size: 22px }
  form { margin: 8px 0 }
  .amount { margin: 0; font-size: 32px; font-weight: bold }
  .note { color: #555; font-size: 14px }
  .plain { background: #fff; border: 1px solid #111 }
</style>`;

const summary = (order: Order) => `<p style="margin: 0">Order ${order.code}</p>
<p class="amount">${groupedMoney(totalsOfOrder(order).total).formattedValue}</p>
<p class="note">A page for trying things out: no card is needed and no money moves.</p>`;

const button = (action: string, label: string) =>
  `<form method="post" action="${action}"><button class="plain">${label}</button></form>`;

const answers = (action: string) => `<form method="post" action="${action}">
  <button name="answer" value="approve">Approve</button>
  <label>Reason for declining <select name="reason">${REASONS.map((reason) => `<option>${reason}`).join('')}</select></label>
  <button name="answer" value="decline" class="plain">Decline</button>
</form>`;
