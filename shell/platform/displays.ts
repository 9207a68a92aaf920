import type { Session } from './browser/connection';
import type { Display } from './interface';

export async function readDisplays(page: Session): Promise<Display[]> {
  const { screenInfos } = await page.send('Emulation.getScreenInfos');
  return screenInfos.map((screen) => ({
    id: Number(screen.id),
    bounds: { left: screen.left, top: screen.top, width: screen.width, height: screen.height },
    workArea: { left: screen.availLeft, top: screen.availTop, width: screen.availWidth, height: screen.availHeight },
    scaleFactor: screen.devicePixelRatio,
    primary: screen.isPrimary,
  }));
}
