#include "game/shop/InAppReviewManager.h"

#include "game/app/Pending.h"

namespace kestrune {

REGISTER(InAppReviewManager);

void InAppReviewManager::RequestReview() {
  PENDING();
}

}  // namespace kestrune
