/** Video links are recognized by their host, so each site needs its own. */
export const videoHosts = (outsideUrl: string) => ({
  videos: outsideUrl.replace('://', '://films.'),
  shortVideos: outsideUrl.replace('://', '://film.'),
  otherVideos: outsideUrl.replace('://', '://clips.'),
  otherVideosPlayer: outsideUrl.replace('://', '://player.'),
});
