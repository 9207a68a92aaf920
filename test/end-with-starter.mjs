// Runs the shell's program, whose path is the first argument, for a test or a script. When that has gone, even because it was killed,
// our input closes, and the application ends too.
import { pathToFileURL } from 'node:url';

process.stdin.on('end', () => process.kill(process.pid)).resume();
await import(pathToFileURL(process.argv[2]));
