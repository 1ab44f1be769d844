#pragma once

#include "game/ui/information/InformationCard.h"

namespace kestrune {

// Tells what an asset, a costume or an ingredient is.
class AssetInformation : public InformationCard {
  CONTENT(AssetInformation);

 public:
  FIELD(Ref<class Image>, Icon);
  FIELD(Ref<class Image>, BGIcon);
  FIELD(Ref<class Label>, Name);
  FIELD(Ref<class Label>, Description);
  FIELD(Ref<class Label>, Quantity);

  enum Kind { Asset, Costume, Ingredient };
  bool Initialize(int type, int id);

 private:
  void Fill(std::string_view icon, std::string_view bg, int nameKey, std::string_view description);
};

}  // namespace kestrune
