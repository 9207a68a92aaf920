/** Adds a style sheet to the page, and resolves when it counts. */
export const loadCss = (address: string) =>
  new Promise<void>((resolve, reject) => {
    const link = Object.assign(document.createElement('link'), { rel: 'stylesheet', href: address });
    link.onload = () => resolve();
    link.onerror = () => reject(new Error(`样式加载失败：${address}`));
    document.head.append(link);
  });
