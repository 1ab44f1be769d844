#pragma once

#include "engine/base/Tasks.h"
#include "engine/device/Service.h"

namespace kestrune {

// The store's own prompt for a rating. Whether it is really shown is up to the store.
class StoreReview : public Service<StoreReview> {
 public:
  virtual Task<> Request() = 0;
  // After a successful request.
  virtual Task<> Launch() = 0;

  static std::unique_ptr<StoreReview> MakeStandIn();
};

}  // namespace kestrune
