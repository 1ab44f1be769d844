#pragma once

#include "engine/scene/Component.h"

namespace kestrune {

// The mailbox.
class MailPopup : public Component {
  CONTENT(MailPopup);
};

}  // namespace kestrune
