import { isRegistered, keepNotifications, press, pushLink } from './pushes';
import { expect, type Shopper, test } from './support';

const SURVEY = `<title>Survey</title>
<iframe srcdoc="<button onclick=&quot;top.postMessage('100', '*')&quot;>Advert</button>"></iframe>
<button onclick="parent.postMessage('1000', '*')">Next</button>
<button onclick="parent.postMessage('100', '*'); parent.postMessage('100', '*')">Done</button>`;

async function follow(shopper: Shopper, link: string) {
  await expect.poll(() => isRegistered(shopper)).toBe(true);
  await pushLink(shopper, 'send', link, link);
  await press(shopper, link);
}

test('a survey that never comes says so; the next one begins anew, and closes itself once', async ({ shopper }) => {
  const { page } = shopper;
  await page.route('https://feedback.example/lost*', (route) => route.abort());
  await page.route('https://feedback.example/survey*', (route) =>
    route.fulfill({ contentType: 'text/html', body: SURVEY }),
  );
  await keepNotifications(shopper);
  await shopper.open();
  await shopper.tap('Month-end madness', 'link');

  await follow(shopper, 'https://feedback.example/lost?order=1');
  await shopper.sees('Feedback');
  // Only after ten more tries, for each of which the browser makes a new frame.
  await expect(shopper.text('An error occured. Please try again later.')).toBeVisible({ timeout: 40_000 });
  await follow(shopper, 'https://feedback.example/survey?order=2');
  const survey = page.frameLocator('iframe');
  await survey.frameLocator('iframe').getByText('Advert').click();
  await survey.getByText('Next').click();
  await shopper.sees('Feedback');
  await survey.getByText('Done').click();
  await shopper.sees('Prices cut until Sunday, while stocks last');
});
