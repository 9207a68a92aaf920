import { fillDemo } from './fill';

const [baseURL = 'http://localhost:3018/'] = process.argv.slice(2);
await fillDemo(baseURL);
