/** Pull to refresh, given to a ScrollView, FlatList or FlashList as its `refreshControl`. */
export interface RefreshControlProps {
  /** True from the pull until the fresh content has come. */
  refreshing: boolean;
  onRefresh: () => void;
  /** False: the list can't be pulled for now. */
  enabled?: boolean;
  /** How far below the list's top the spinner stands, where a bar lies over it. */
  progressViewOffset?: number;
}
