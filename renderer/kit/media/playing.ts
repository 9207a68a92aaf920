/** Before something plays, everything else on the page falls silent. */
export function pauseAll(): void {
  for (const media of document.querySelectorAll<HTMLMediaElement>('audio, video')) media.pause();
}
