/*
 * Turns the catalogue reply of the commerce platform into the tree of `CategoryNode` that the app
 * uses. A call to `getCategories` fetches the reply if no tree is held, has the mapper walk it
 * level by level, keeps the result and hands out a copy. The default title is read from the same
 * kept tree, so it depends on an earlier load having worked.
 */
import type { AxiosResponse } from 'axios';
import { authInstance } from '@/platform/api/clients';
import { httpFailureOf } from '@/platform/api/failure';
import { CONFIG } from '@/platform/config';
import { IMAGES } from '@/platform/images';
import { Logger } from '@/platform/log/logger';
import type { CategoryNode } from './categoryNode';

/** A category as the commerce platform sends it. */
interface CategoryReply {
  id?: string;
  name: string;
  categoryImage?: { url?: string };
  subcategories?: CategoryReply[];
}

type CatalogueReply = Pick<CategoryReply, 'subcategories'>;

/** Categories below the third level have no screens. */
const DEEPEST_LEVEL = 2;

class CategoryAPIService {
  getCategory(): Promise<AxiosResponse<CatalogueReply>> {
    return authInstance.httpClient.get('telhybris/v2/telvo/catalogs/telvoProductCatalog/Online/categories/ZH', {
      params: { fields: 'DEFAULT', channelType: CONFIG.channelType },
    });
  }
}

export class CategoryMapperService {
  mapResponse(body: CatalogueReply): CategoryNode[] {
    return this.mapSubCategory(body.subcategories, 0, false) ?? [];
  }

  mapSubCategory(
    categories: CategoryReply[] | undefined,
    level: number,
    isPromotion: boolean,
  ): CategoryNode[] | undefined {
    // Levels 0 to 2 are mapped and a fourth is cut off. Returning undefined instead of an empty
    // list leaves `children` off the node altogether.
    if (level > DEEPEST_LEVEL || !categories?.length) return undefined;
    return categories.map((category) => {
      // Only a first-level name decides on `isPromotion`, in any letter case; deeper nodes inherit
      // it. A "Promotions" below "Groceries" therefore stays false.
      const node: CategoryNode = {
        title: category.name,
        link: category.id ?? '',
        isPromotion: level === 0 ? category.name.toLowerCase() === 'promotions' : isPromotion,
      };
      if (category.categoryImage?.url) node.image = category.categoryImage.url;
      if (level === 0) node.fallBackImage = this.mapIcons(category.id);
      const children = this.mapSubCategory(category.subcategories, level + 1, node.isPromotion);
      if (children) node.children = children;
      return node;
    });
  }

  mapIcons(id: string | undefined): NonNullable<CategoryNode['fallBackImage']> {
    const icons: Readonly<Record<string, NonNullable<CategoryNode['fallBackImage']>>> = IMAGES.CATEGORIES;
    // `hasOwn` keeps an id such as "constructor" from finding an inherited property instead of an
    // icon.
    return id && Object.hasOwn(icons, id) ? icons[id]! : '';
  }
}

/** Holds the category tree, which is fetched once in a run. */
export class CategoryService {
  private readonly api = new CategoryAPIService();
  private readonly mapper = new CategoryMapperService();
  private tree: CategoryNode[] = [];

  /** The top level with all that is below it: a copy, which the caller may change. */
  async getCategories(): Promise<CategoryNode[]> {
    // An empty tree means nothing is loaded yet, so after a failure the next call asks again.
    if (this.tree.length === 0) {
      try {
        const { data } = await this.api.getCategory();
        this.tree = this.mapper.mapResponse(data);
      } catch (error) {
        Logger.error('Category Error', httpFailureOf(error)?.response);
        throw error;
      }
    }
    return copyOf(this.tree);
  }

  /**
   * Starts no load itself: before one has worked, the answer is "Default".
   */
  getDefaultCategoryTitle(): string {
    return this.tree[0]?.title ?? 'Default';
  }
}

/**
 * A spread alone would share the `children` arrays with the kept tree, so each level is copied in
 * turn.
 */
function copyOf(nodes: CategoryNode[]): CategoryNode[] {
  return nodes.map((node) => (node.children ? { ...node, children: copyOf(node.children) } : { ...node }));
}

export const categoryService = new CategoryService();
