import { uploadToCloud } from './cloudLog';
import { signedHeaders } from './cloudSignature';

test('signs as the cloud service publishes it for its example key pair', async () => {
  const { authorization } = await signedHeaders({
    credentials: { accessKeyId: 'AKIDEXAMPLE', secretAccessKey: 'wJalrXUtnFEMI/K7MDENG+bPxRfiCYEXAMPLEKEY' },
    region: 'us-east-1',
    service: 'service',
    host: 'example.amazonaws.com',
    headers: {},
    body: '',
    time: new Date('2015-08-30T12:36:00Z'),
  });
  expect(authorization).toBe(
    'AWS4-HMAC-SHA256 Credential=AKIDEXAMPLE/20150830/us-east-1/service/aws4_request, ' +
      'SignedHeaders=host;x-amz-date, Signature=5da7c1a2acd57cee7505fc6676e4e544621c30862966e37dddb68e92efbe5d6b',
  );
});

test('lines go into the stream of this start, which is made first', async () => {
  const calls: { target: string; body: Record<string, unknown> }[] = [];
  const answers = [
    new Response('{"__type":"ResourceAlreadyExistsException"}', { status: 400 }),
    new Response('{}'),
    new Response('{"__type":"ThrottlingException"}', { status: 400 }),
  ];
  jest.spyOn(globalThis, 'fetch').mockImplementation(async (_url, { headers, body } = {}) => {
    calls.push({ target: new Headers(headers).get('x-amz-target')!, body: JSON.parse(String(body)) });
    return answers.shift()!;
  });
  const options = {
    ...{ logGroupName: 'group', logStreamName: 'stream', region: 'eu-west-1', uploadFreq: 1000, maxRetry: 100 },
    ...{ accessKeyId: 'AKIDEXAMPLE', secretAccessKey: 'example' },
  };
  const line = { level: 'Info', page: 'Home', userName: 'Guest', userEmail: 'anonymous', message: 'Region set' };
  await uploadToCloud(options, [
    { ...line, time: 5 },
    { ...line, time: 3 },
  ]);
  expect(calls.map(({ target }) => target)).toEqual(['Logs_20140328.CreateLogStream', 'Logs_20140328.PutLogEvents']);
  expect(calls[1]!.body).toEqual({
    ...{ logGroupName: 'group', logStreamName: 'stream' },
    logEvents: [5, 5].map((timestamp) => ({ timestamp, message: JSON.stringify(line) })),
  });
  await expect(uploadToCloud(options, [{ ...line, time: 6 }])).rejects.toThrow('PutLogEvents refused with 400');
});
