import { readFileSync } from 'node:fs';
import type { Page } from '@playwright/test';
import { expect, startApplication, test, type Application } from './application';
import { uploadMaterial } from './designer';

let application: Application;
let page: Page;

test.beforeAll(async () => {
  application = await startApplication();
  page = await application.window('#/overview');
  await page.evaluate(() => (location.hash = '#/overview/kit'));
});
test.afterAll(() => application?.stop());

const picture = (name: string) => ({ name, mimeType: '', buffer: readFileSync('assets/upload/default/cover.jpg') });
const section = (title: string) => page.locator('section', { has: page.getByRole('heading', { name: title, exact: true }) });
const library = () => page.getByRole('dialog', { name: '素材库' });
const choose = (...names: string[]) => library().locator('input[type=file]').first().setInputFiles(names.map(picture));

test('uploaded pictures are chosen from the library, others are refused together', async () => {
  await section('素材').getByRole('button', { name: '重新上传照片' }).first().click();
  await choose('舞台.jpg', '舞台.bmp');
  await expect(page.getByText('bmp格式的图片不支持上传')).toBeVisible();
  await choose('舞台.jpg', '海报.JPG');
  await expect(page.getByText('上传成功')).toBeVisible();
  await library().getByRole('button', { name: '舞台.jpg' }).click();
  await expect(library()).toBeHidden();
  await expect(section('素材').getByText(/^ImagePicker：upload\/files\/\S+\.jpg；/)).toBeVisible();
});

test('a text keeps what stood in it, and names its pictures as every machine finds them', async () => {
  const text = section('富文本').frameLocator('iframe').first();
  const stored = section('富文本').locator('.hint');
  const before = '<p><img src="/upload/default/cover.jpg" width="160"></p>';
  await expect(stored).toContainText(before);
  await text.locator('p').first().click();
  await page.keyboard.press('End');
  await page.keyboard.type('，决赛');
  await section('富文本').getByRole('button', { name: '图片', exact: true }).first().click();
  await library().getByRole('button', { name: '舞台.jpg' }).click();
  await expect(stored).toHaveText(/图片，决赛<img src="\/upload\/files\/[^"]+\.jpg">/);
  await expect(stored).toContainText(before);
  await expect(stored).not.toContainText('localhost');
});

test('a film in a text is stored as one', async () => {
  const text = section('富文本');
  await text.frameLocator('iframe').first().locator('p').first().click();
  await text.getByRole('button', { name: '视频', exact: true }).first().click();
  await uploadMaterial(page, '开场.mp4', [0]);
  await expect(text.locator('.hint')).toContainText(/<video[^>]+\/upload\/files\/[^"]+\.mp4"/);
});
