import { useState } from 'react';
import { useComponentMount } from '@/platform/appHooks';
import type { CategoryNode } from './categoryNode';
import { categoryService } from './categoryService';

const FIRST_PAUSE_MS = 1000;
const LONGEST_PAUSE_MS = 16_000;

/** The category tree, once it is there. While it can't be had, it is asked for again, with longer and longer pauses. */
export function useCategories(): CategoryNode[] | undefined {
  const [categories, setCategories] = useState<CategoryNode[]>();
  useComponentMount(() => {
    let timer: ReturnType<typeof setTimeout> | undefined;
    let isOpen = true;
    const load = (pause: number) => {
      const nothing = () => [];
      void categoryService
        .getCategories()
        .catch(nothing)
        .then((tree) => {
          if (!isOpen) return;
          if (tree.length > 0) setCategories(tree);
          else timer = setTimeout(() => load(Math.min(pause * 2, LONGEST_PAUSE_MS)), pause);
        });
    };
    load(FIRST_PAUSE_MS);
    return () => {
      isOpen = false;
      clearTimeout(timer);
    };
  });
  return categories;
}
