// Device fingerprint for reviews, available after a short delay.
{
  const seed = `${navigator.userAgent} ${screen.width} ${navigator.language}`;
  const device = [...seed].reduce((sum, letter) => (sum * 31 + letter.codePointAt(0)) % 1e9, 7);
  let isFinished = false;
  setTimeout(() => {
    isFinished = true;
  }, 200);
  window.IGLOO = {
    ...window.IGLOO,
    getBlackbox: () => ({ finished: isFinished, blackbox: isFinished ? `device-${device}` : '' }),
  };
}
