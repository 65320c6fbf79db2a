import { fireEvent, screen, waitFor, within } from '@testing-library/react';
import { expect, test, vi } from 'vitest';
import { startServices, openShop } from '../../../testing';
import { loadChat } from './chat';

const shopper = { intent: 'pickup' } as const;

const outsideHosts = {
  videos: 'https://www.films.example',
  shortVideos: 'https://fil.ms',
  otherVideos: 'https://clips.example',
  otherVideosPlayer: 'https://player.clips.example',
};

test.each([
  ['https://films.example/watch?list=2&v=a%26b', 'https://www.films.example/embed/a%26b?autoplay=1'],
  ['https://www.films.example/embed/abc', 'https://www.films.example/embed/abc?autoplay=1'],
  ['https://fil.ms/abc', 'https://www.films.example/embed/abc?autoplay=1'],
  ['https://clips.example/77', 'https://player.clips.example/video/77?autoplay=1'],
  ['https://m.films.example/watch?v=abc', 'https://m.films.example/watch?v=abc'],
  ['javascript:alert("films.example/watch")', undefined],
])('the film %s', (address, player) => {
  const { services } = startServices('/faq', { profile: { config: { outsideHosts } } });
  const { modals, videoModalService } = services;
  const open = vi.spyOn(modals, 'open').mockReturnValue({} as never);
  expect(videoModalService.isVideoURL(address)).toBe(true);
  videoModalService.open(address);
  expect(open.mock.calls.map(([, props]) => props)).toEqual(player ? [{ player }] : []);
});

test('without video sites no link is a film; others never are', () => {
  const isFilm = (hosts: object, address?: string) =>
    startServices('/faq', { profile: { config: { outsideHosts: hosts } } }).services.videoModalService.isVideoURL(
      address,
    );
  const none = Object.fromEntries(Object.keys(outsideHosts).map((name) => [name, '']));
  expect(isFilm(none, 'https://films.example/watch?v=abc')).toBe(false);
  expect(isFilm(outsideHosts, 'https://www.films.example/about')).toBe(false);
  expect(isFilm(outsideHosts)).toBe(false);
});

test('a plain link to a film plays it in the shop, unless it is for another window', async () => {
  openShop('/faq', { shopper });
  await screen.findByRole('heading', { level: 1 });
  const { href } = new URL('http://films.localhost:3001/watch?v=kitchens');
  const place = document.createElement('div');
  place.innerHTML = `<a href="${href.replace('http:', '')}">Film</a><a href="${href}" target="_blank">Beside</a>`;
  document.body.append(place);
  place.addEventListener('click', (event) => event.target !== place.firstChild && event.preventDefault());
  fireEvent.click(within(place).getByText('Beside'));
  expect(screen.queryByRole('dialog')).toBeNull();
  expect(fireEvent.click(within(place).getByText('Film'))).toBe(false);
  const film = await screen.findByTitle('Video');
  expect(film.getAttribute('src')).toBe('http://films.localhost:3001/embed/kitchens?autoplay=1');
  fireEvent.click(within(screen.getByRole('dialog')).getAllByRole('button', { name: 'Modal close' }).at(-1) as Element);
  await waitFor(() => expect(screen.queryByRole('dialog')).toBeNull());
});

test.each([
  ['rasa', '<script src="/chat.js" id="chat" data-env="prod"></script>'],
  [
    'botcopy',
    '<script id="chat" data-env="prod" color="red"><script src="/chat.js" type="text/javascript" async=""></script></script>',
  ],
  ['watson', '<script src="/chat.js"></script>'],
  ['other', ''],
])('the script of the chat "%s"', async (type, html) => {
  const parameters = { id: 'chat', 'data-env': 'prod', color: 'red' };
  const chatIntegration = { enabled: true, type, scriptSrc: '/chat.js', parameters };
  loadChat({ config: { chatIntegration } } as never);
  expect(document.head.innerHTML).toBe(html);
  if (type !== 'watson') return;
  const render = vi.fn();
  window.loadWatsonAssistantChat = vi.fn(async () => ({ render }));
  fireEvent.load(document.head.firstElementChild as Element);
  await expect.poll(() => render).toHaveBeenCalledOnce();
  expect(window.loadWatsonAssistantChat).toHaveBeenCalledWith(parameters);
  delete window.loadWatsonAssistantChat;
});

test('pages of other sites: one is shown by its number, all others are missing', async () => {
  const { sandbox, services } = openShop('/external/8', { shopper });
  const { stateService } = services.router;
  const items = ['https://farms.example/', 'javascript:alert(1)'].map((url, id) => ({
    id: id + 8,
    name: 'Farms',
    target: { url },
  }));
  sandbox.fail('GET /placements/external_pages', 200, 1, { items });
  const frame = await screen.findByTitle('Farms');
  expect(frame.getAttribute('src')).toBe('https://farms.example/');
  expect(document.title).toBe('Farms | Dunmore');
  // The list is known: it isn't asked for again.
  for (const id of ['7', '9']) {
    await stateService.go('main.externalPage', { id });
    expect(services.router.globals.current.name).toBe('main.404');
    expect(window.location.pathname).toBe('/external/8');
  }
});
