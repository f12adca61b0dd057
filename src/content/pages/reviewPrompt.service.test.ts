import type { FastifyInstance } from 'fastify';
import type { OrderSummary } from '@/orders/records';
import { openShop } from '../../../shop/serviceTest';

const mockPrompt = jest.fn();
jest.mock('expo-store-review', () => ({ isAvailableAsync: async () => true, requestReview: () => mockPrompt() }));

const DAY_MS = 86_400_000;
const orders = [{ code: '1', statusValue: 'COMPLETED' }] as OrderSummary[];

let shop: FastifyInstance;
beforeAll(async () => (shop = await openShop()));
afterAll(() => shop.close());

test.each([
  ['never asked', undefined, 1],
  ['asked 364 days ago', 364, 0],
  ['asked 365 days ago', 365, 1],
])('%s: lists of orders at once and in turn bring at most one prompt', async (_, days, prompts) => {
  const { keyValueStorage } = await import('@/platform/device/keyValueStorage');
  const { askForReview } = await import('./reviewPrompt');
  mockPrompt.mockClear();
  await keyValueStorage.removeItem('App-review');
  if (days) await keyValueStorage.setItem('App-review', String(Date.now() - days * DAY_MS));
  await Promise.all([askForReview(orders), askForReview(orders)]);
  await askForReview(orders);
  expect(mockPrompt).toHaveBeenCalledTimes(prompts);
});
