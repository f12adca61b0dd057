/** The analytics context of the listing that is open: its page writes it, its tiles send it along. */
export const GA_SEARCH: {
  query?: string;
  searchTerm?: string;
  suggested?: boolean;
  category?: string;
  search_type?: string;
  module_type?: string;
  search_results_total?: number;
  page_type?: string;
  search_dropdown_position?: number;
  search_dropdown_category?: string;
} = {};
