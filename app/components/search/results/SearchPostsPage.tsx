/*
 * Searches the retailer's site content and shows the matches page by page. `usePosts` holds the
 * page number and the search object, and fetches again when the page or the term changes. The
 * component then shows one of four states, checked in this order: failure, loading, posts, or a
 * message that nothing was found. Failure comes before loading because `found` is undefined in
 * both.
 */
import { observer } from 'mobx-react-lite';
import { useEffect, useState } from 'react';
import { useFetched } from '../../../shared/hooks/useFetched';
import { Image } from '../../../shared/kit/Image';
import { Pager } from '../../../shared/kit/Pager';
import { Skeleton } from '../../../shared/kit/Skeleton';
import { Markup } from '../../../shared/markup/Markup';
import { SafeLink } from '../../../shared/markup/SafeLink';
import { useServices } from '../../../shell/services';
import { PageHeader } from '../../nav/pageHeader/PageHeader';
import { EmptyMessage } from '../../shop/content/EmptyMessage';
import { ListFailure } from '../../shop/content/ListFailure';
import { createContentSearch, type Post } from './contentSearch';
import { SearchLayout } from './SearchLayout';
import './SearchPosts.css';
import { texts } from './texts';

/** Search results from the retailer's web site. */
export const SearchPostsPage = observer(function SearchPostsPage() {
  const { analytics, config, lang, router, utilService } = useServices();
  const term = String(router.globals.params.search_term ?? '');
  const { found, failed, page, setPage } = usePosts(term);
  // Used for the request and for the pager, which must agree: 21 posts at 10 per page make 3
  // pages.
  const { searchPostsPerPage } = config.dotComModule;
  // `found` is missing until the first reply, but the heading uses this text only once it is
  // there. A count of 0 is shown as a word.
  const resultsFor = lang.templateAsString(texts.resultsFor, { count: found?.itemCount });

  return (
    <SearchLayout>
      <PageHeader
        label={found && `${found.itemCount || texts.no} ${resultsFor} "${term}"`}
        loading={!found && !failed}
        previousPage
      />
      {failed ? (
        <ListFailure {...failed} />
      ) : !found ? (
        <Skeletons />
      ) : found.itemCount ? (
        <>
          <ul className="search-posts">
            {found.items.map((post) => (
              <FoundPost key={post.link} post={post} />
            ))}
          </ul>
          <Pager
            page={page}
            totalPages={Math.ceil(found.itemCount / searchPostsPerPage)}
            onChange={(next) => {
              analytics.logEvent('search pagination', 'click');
              setPage(next);
              utilService.scrollToTop();
            }}
          />
        </>
      ) : (
        <EmptyMessage>
          <p>{lang.templateAsString(texts.nothingFound, { searchResult: term.slice(0, 50) })}</p>
        </EmptyMessage>
      )}
    </SearchLayout>
  );
});

/** Keeps the previous results until the next ones arrive. */
function usePosts(term: string) {
  const services = useServices();
  const { searchPostsPerPage } = services.config.dotComModule;
  // The initializer function runs once per mount, so renders share one search object.
  const [search] = useState(() => createContentSearch(services));
  const [page, setPage] = useState(1);
  // The key identifies a request: page 2 of `oat milk` is `2 oat milk`. With the number first, the
  // first space always separates the two parts, so different pairs can't share a key.
  const { lastValue, failure, retry } = useFetched(`${page} ${term}`, async () => {
    if (!search) throw new Error('The web site has no search');
    // The pager counts from 1, the content search from 0.
    return search.searchContent(term, page - 1, searchPostsPerPage);
  });
  // A failure hides the previous results, so that the error and its retry are shown in place of
  // outdated posts.
  return { found: failure ? undefined : lastValue, failed: failure ? { failure, retry } : undefined, page, setPage };
}

const WEB_URL = /^(https?:)?\/\/|^\/(?!\/)/i;

const FoundPost = observer(function FoundPost({ post: { link, thumbnail, type, title, excerpt } }: { post: Post }) {
  const { imageURLService, mobileService } = useServices();
  const href = WEB_URL.test(link) ? link : undefined;
  // An empty thumbnail also gets the default picture, which is why this isn't `??`.
  const picture = thumbnail || imageURLService.getSearchImageUrl();
  return (
    <li>
      {!mobileService.isMobile && (
        <SafeLink href={href} className="search-post-picture">
          <Image src={picture} alt={picture} fallback={imageURLService.getSearchImageUrl()} fillStyle="cover" />
        </SafeLink>
      )}
      <div>
        <SafeLink href={href}>
          {type && <small>{type}</small>}
          {/* Removes links, which must not be nested. */}
          <Markup html={title.replace(/<\/?a\b[^>]*>/gi, '')} />
        </SafeLink>
        <p>
          <Markup html={excerpt} />
        </p>
      </div>
    </li>
  );
});

const MAX_SKELETONS = 5;

/** Placeholders that appear one by one, every half second. */
const Skeletons = observer(function Skeletons() {
  const { isMobile } = useServices().mobileService;
  const [count, setCount] = useState(0);
  // Each new count schedules the next step, until the maximum ends the chain. The first
  // placeholder appears after 500 ms and the fifth after 2.5 seconds, so a quick reply shows none.
  // The cleanup stops the timer when the results replace the placeholders.
  useEffect(() => {
    if (count === MAX_SKELETONS) return;
    const timer = setTimeout(() => setCount(count + 1), 500);
    return () => clearTimeout(timer);
  }, [count]);
  return (
    <ul className="search-posts">
      {Array.from({ length: count }, (_, index) => (
        <li key={index}>
          {!isMobile && <Skeleton className="search-post-picture" />}
          <Skeleton height="5.5rem" />
        </li>
      ))}
    </ul>
  );
});
