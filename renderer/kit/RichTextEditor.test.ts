import { expect, it, vi } from 'vitest';
import RichTextEditor from './RichTextEditor.vue';
import { show } from './testing';

document.execCommand = vi.fn();

it('shows stored HTML without what could run, and leaves it as it was until the user types', async () => {
  const stored = '<p onclick="steal()">介绍</p><script>steal()</script><svg onload="steal()"></svg><img src="/upload/a.png">';
  const editor = show(RichTextEditor, { modelValue: stored });
  const area = editor.find('[contenteditable]');
  expect(area.html()).toContain('<p>介绍</p>');
  expect(area.html()).not.toMatch(/steal|svg/);
  expect(area.find('img').element.src).toBe('http://localhost:3018/upload/a.png');
  expect(editor.emitted('update:modelValue')).toBeUndefined();

  area.element.querySelector('p')!.append('更多');
  await area.trigger('input');
  expect(editor.emitted('update:modelValue')).toEqual([['<p>介绍更多</p><img src="/upload/a.png">']]);
  area.element.innerHTML = '<p><br></p>';
  await area.trigger('input');
  expect(editor.emitted('update:modelValue')!.at(-1)).toEqual(['']);
});
