/** The persisted operations of the GraphQL gateway. */
export enum BFFEndpoints {
  search,
  p13nRecommendation,
  autoSuggest,
  pdp,
  category,
  promos,
}

interface GatewayOperation {
  operationName: string;
  /** Names the persisted query; the app never sends query text. */
  hash: string;
}

const OPERATIONS: Readonly<Record<BFFEndpoints, GatewayOperation>> = {
  [BFFEndpoints.search]: {
    operationName: 'Search',
    hash: '1cbe4d083f87195e5797b1ba7587ce50a5e91a4ca2f44342718d48012c68f8c3',
  },
  [BFFEndpoints.p13nRecommendation]: {
    operationName: 'P13nRecommendation',
    hash: '7c966fef225b2055263e812a799891262c4483fedfe4811a95fed27c3da1aa36',
  },
  [BFFEndpoints.autoSuggest]: {
    operationName: 'AutoSuggest',
    hash: '713200976e3d50e7b0af57fd0ff529a15b74622c9b8bcd60c9d48ea2e88755af',
  },
  [BFFEndpoints.pdp]: {
    operationName: 'Items',
    hash: '4b730f5ebdba94ec3971d7d32146e676175ed945dbfb78ae2ad2c6ceb7f1c5e4',
  },
  [BFFEndpoints.category]: {
    operationName: 'CategoryListing',
    hash: '28a392e87363889dda41d46f9623957954d50e8a2bcea47c6980c511cdb0d286',
  },
  [BFFEndpoints.promos]: {
    operationName: 'Promotions',
    hash: '6d8c86e539674f811730d84d3cea4cf8eef1c254949faed12202d86c284e6a78',
  },
};

export function getGraphQLDataFor(endpoint: BFFEndpoints): GatewayOperation {
  return OPERATIONS[endpoint] ?? { operationName: '', hash: '' };
}
