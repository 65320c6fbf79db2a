/*
 * Searches a web site and converts the reply to posts with a total. `createContentSearch` picks a
 * class by its configured name; `searchContent` then builds the URL, fetches it, checks the status
 * and passes the response to `formatResponse`. Subclasses override only the path, the query or the
 * conversion.
 */
import { ApiFailure } from '../../../platform/http/apiFailure';
import type { Services } from '../../../shell/services';

/** A page of the retailer's web site. The texts may contain HTML. */
export interface Post {
  link: string;
  thumbnail?: string;
  type?: string;
  title: string;
  excerpt?: string;
}

interface PostResults {
  items: Post[];
  /** Total number of results. */
  itemCount: number;
}

type Settings = Services['config']['contentSearchService']['props'];

/** Client for the search service of the retailer's web site. */
class BaseContentSearch {
  /**
   * Used unless `props.endpoint` is set.
   */
  protected readonly endpoint: string = '/search';

  constructor(
    private readonly services: Services,
    protected readonly props: Settings,
  ) {}

  /** `page` starts at 0. */
  async searchContent(term: string, page: number, limit: number): Promise<PostResults> {
    const { config, http } = this.services;
    // The zero-based page becomes an offset: page 1 with a limit of 5 starts at 5.
    const url = `${this.props.url || config.dotComModule.url}${this.props.endpoint ?? this.endpoint}${this.query(term, limit, page * limit)}`;
    const response = await http.fetchWithTimeout(url);
    // Throws before the body is read, so `formatResponse` gets successful responses only.
    if (!response.ok) throw new ApiFailure({ method: 'GET', url, response });
    return this.formatResponse(response);
  }

  protected async formatResponse(response: Response): Promise<PostResults> {
    const { items, itemCount } = await response.json();
    return { items: items.map((item: object) => this.formatSearchResult(item)), itemCount };
  }

  protected formatSearchResult(item: object): Post {
    return item as Post;
  }

  protected query(term: string, limit: number, offset: number) {
    // The term is a path segment here, so a `/` or `?` in it has to be encoded.
    return `/${encodeURIComponent(term)}?limit=${limit}&offset=${offset}`;
  }
}

class WordPressContentSearch extends BaseContentSearch {
  protected override readonly endpoint = '/wp-json/kovra/v2/search';

  protected override formatSearchResult(item: Post): Post {
    // Removes paragraph tags but keeps their text: `<p class="a">One</p> two` becomes `One two`.
    return { ...item, excerpt: item.excerpt?.replace(/<\/?p[^>]*>/g, '') };
  }
}

interface Hit {
  id: string;
  fields: { title: string; description?: string; search_thumbnail?: string; category?: string };
}

const MAX_RESULTS = 50;

class BrackenholtContentSearch extends BaseContentSearch {
  /**
   * The base constructor sets `props` before this initializer runs.
   */
  private readonly maxResults = this.props.maxResults ?? MAX_RESULTS;

  protected override async formatResponse(response: Response): Promise<PostResults> {
    // A reply without hits gives an empty list. The total is capped, so 120 found with a maximum
    // of 50 counts as 50 and the pager offers no pages beyond it.
    const { hits = [], found = 0 } = await response.json();
    return {
      items: hits.map((hit: Hit) => this.formatSearchResult(hit)),
      itemCount: Math.min(found, this.maxResults),
    };
  }

  protected override formatSearchResult({ id, fields }: Hit): Post {
    const { title, description, search_thumbnail, category } = fields;
    return { link: id, thumbnail: search_thumbnail, type: category, title, excerpt: description };
  }

  /**
   * The term is a parameter here, so the query follows the endpoint without a slash.
   */
  protected override query(term: string, limit: number, offset: number) {
    return `?search_term=${encodeURIComponent(term)}&limit=${limit}&offset=${offset}&max_results=${this.maxResults}`;
  }
}

const PROVIDERS: Record<string, typeof BaseContentSearch> = {
  BaseContentSearch,
  WordPressContentSearch,
  BrackenholtContentSearch,
};

/** Returns the configured search client, or `undefined` if the name is unknown. */
export function createContentSearch(services: Services) {
  const { class: name, props } = services.config.contentSearchService;
  // An unknown name gives `undefined`, hence the check before `new`.
  const Provider = PROVIDERS[name];
  return Provider && new Provider(services, props);
}
