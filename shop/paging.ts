import { numberOf, type Values } from './values';

const PAGE_SIZE = 20;
const LARGEST_PAGE = 100;

/** The page of a customer's orders or returns that a query asks for. */
export function pageOf<Row>(all: Row[], query: Values) {
  const currentPage = Math.max(0, Math.trunc(numberOf(query.currentPage) ?? 0));
  const pageSize = Math.min(LARGEST_PAGE, Math.max(1, Math.trunc(numberOf(query.pageSize) ?? PAGE_SIZE)));
  return {
    shown: all.slice(currentPage * pageSize, (currentPage + 1) * pageSize),
    pagination: { currentPage, pageSize, totalPages: Math.ceil(all.length / pageSize), totalResults: all.length },
  };
}
