/** The two video sites have names of their own: films are known by them. */
export const videoHosts = (outsideUrl: string) => ({
  videos: outsideUrl.replace('://', '://films.'),
  shortVideos: outsideUrl.replace('://', '://film.'),
  otherVideos: outsideUrl.replace('://', '://clips.'),
  otherVideosPlayer: outsideUrl.replace('://', '://player.'),
});
