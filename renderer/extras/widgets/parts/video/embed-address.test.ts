import { expect, it } from 'vitest';
import { embedAddress } from './embed-address';

it.each([
  [`<iframe SRC="https://video.example/1?a=b" width="9"></iframe>`, 'https://video.example/1?a=b'],
  [`<iframe src='//video.example/1'></iframe>`, 'https://video.example/1'],
  ['<iframe src="javascript:alert(1)"></iframe>', undefined],
  ['<iframe src="data:text/html,<script>"></iframe>', undefined],
  ['<iframe src="/resources/a.html"></iframe>', undefined],
  ['<iframe></iframe>', undefined],
  [undefined, undefined],
])('%s', (code, address) => expect(embedAddress(code)).toBe(address));
