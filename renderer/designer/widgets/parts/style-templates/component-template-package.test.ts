import { toPng } from 'html-to-image';
import { beforeEach, expect, it, vi } from 'vitest';
import { packageChannels } from '@/bridge/channels/packages';
import { componentStyleTemplateApi } from '../../../../api';
import { uploadPackedFile } from '../../../../api/cloud-storage';
import { uploadComponentTemplate } from './component-template-package';

vi.mock('html-to-image', () => ({ toPng: vi.fn(async () => 'data:image/png;base64,cGljdHVyZQ==') }));
vi.mock('../../../../api/cloud-storage', () => ({ uploadPackedFile: vi.fn() }));

const template = { id: 3, component_type: 'rank2' };
const packed = { local_version: '2', package_path: '/data/2.qvtpl', package_key: 'saas/2.qvtpl', image: 'saas/2.png' };
const invoke = vi.fn(async () => ({ ...packed, asset_config: '[]', uploads: ['2.qvtpl', '2.png'] }));
const tellService = vi.spyOn(componentStyleTemplateApi, 'uploadComponentStyleTemplate');

beforeEach(() => {
  vi.clearAllMocks();
  vi.stubGlobal('shell', { invoke });
  vi.stubGlobal('devicePixelRatio', 3);
  tellService.mockResolvedValue();
  document.body.innerHTML = '<main id="widget_main"><div class="widget_L1"><div class="custom_drag"></div></div></main>';
  const size = { get: () => 100 };
  Object.defineProperties(document.querySelector('.custom_drag')!, { offsetWidth: size, offsetHeight: size });
});

it('packs a template with a picture of its widget, and tells the service once all is in the cloud', async () => {
  tellService.mockImplementation(async () => expect(uploadPackedFile).toHaveBeenCalledTimes(2));
  expect(await uploadComponentTemplate(template, { widgetId: 'L1' })).toEqual(packed);
  expect(toPng).toHaveBeenCalledWith(document.querySelector('.custom_drag'), expect.objectContaining({ pixelRatio: 2 }));
  expect(invoke).toHaveBeenCalledWith(packageChannels.packComponentTemplate.name, { template, thumbnail: 'cGljdHVyZQ==' });
  const { package_key: package_url, image } = packed;
  expect(tellService).toHaveBeenCalledWith({ id: 3, package_url, image, asset_config: '[]' });
});

it('tells the service nothing of a template that did not reach the cloud', async () => {
  vi.mocked(uploadPackedFile).mockRejectedValueOnce(new Error('组件模板包上传失败'));
  await expect(uploadComponentTemplate(template, { widgetId: 'L1' })).rejects.toThrow('组件模板包上传失败');
  expect(tellService).not.toHaveBeenCalled();
});

it('packs nothing for a widget that is not on the canvas', async () => {
  await expect(uploadComponentTemplate(template, { widgetId: 'L2' })).rejects.toThrow('未找到当前组件预览，无法生成模板图片');
  expect(invoke).not.toHaveBeenCalled();
});
