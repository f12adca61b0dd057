/*
 * Joins two subjects of the search service into one React context value, so components that read
 * it render again when the suggestions or the term change; without a provider they get null and an
 * empty term.
 */
import { createContext, type ReactNode } from 'react';
import { useSubject } from '@/platform/useSubject';
import { searchService, type SearchSuggestions } from './searchService';

export interface SearchContextValue {
  searchSuggestions: SearchSuggestions | null;
  searchTerm: string;
}

export const SearchContext = createContext<SearchContextValue>({ searchSuggestions: null, searchTerm: '' });

export function SearchContextProvider({ children }: { children: ReactNode }) {
  const searchSuggestions = useSubject(searchService.searchSuggestions$);
  const searchTerm = useSubject(searchService.searchTerm$);
  return <SearchContext value={{ searchSuggestions, searchTerm }}>{children}</SearchContext>;
}
