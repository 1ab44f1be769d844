#pragma once

#include "game/ui/ContentWindow.h"

namespace kestrune {

// The three funds.
class FundContentPopup : public ContentWindow {
  CONTENT(FundContentPopup);

 public:
  void Initialize(Ref<ContentUI> content);
  void CheckFundNotice();

 private:
  void Close() override;
};

}  // namespace kestrune
