/** Films that play inside the shop. None are known: their addresses open as links do. */
export class VideoModalService {
  isVideoURL(_address: string) {
    return false;
  }
  open(_address: string) {}
}
