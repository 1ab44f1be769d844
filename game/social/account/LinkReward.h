#pragma once

namespace kestrune {

// The rubies for linking the account: after the link, or at the next start when its answer was lost. They come once.
void PayLinkReward();

}  // namespace kestrune
