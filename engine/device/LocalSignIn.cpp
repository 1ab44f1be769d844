#include "engine/device/LocalSignIn.h"

#include "engine/device/StandInSheet.h"
#include "engine/ui/InputField.h"

namespace kestrune {

Task<SignIn::Identity> LocalSignIn::Start(Provider provider) {
  const std::string service = provider == Provider::Apple ? "Apple" : "Google";
  const Promise<Identity> promise;
  // The sheet is destroyed before it answers, but its input field can be read until the end of the frame.
  const auto name = std::make_shared<Ref<InputField>>();
  const Ref<StandInSheet> sheet = StandInSheet::Open("Device/SignInSheet", [=](bool isAccepted) {
    if (isAccepted && !(*name)->Typed().empty())
      promise.Fulfil({.id = service + "-" + (*name)->Typed(), .token = "test"});
    else
      promise.Fail("cancelled");
  });
  sheet->Subject->SetText(service);
  *name = sheet->object->GetInChildren<InputField>();
  return promise.GetTask();
}

}  // namespace kestrune
