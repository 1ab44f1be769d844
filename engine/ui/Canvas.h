#pragma once

#include "engine/draw/DrawScope.h"
#include "engine/ui/Rect.h"

namespace kestrune {

// The surface that widgets lie on. At the top of the tree, on an interface layer, it fills the sight of the interface
// camera; there one side has the reference size and the other follows the shape of the screen. Elsewhere it only says
// on which layer everything below it lies: over the other widgets or, on a layer of the world, among the units.
class Canvas : public DrawScope {
  CONTENT(Canvas);

 public:
  FIELD(enum Layer, Layer, Layer::Interface);
  // A higher one is in front.
  FIELD(int, Order, 0);

  Canvas();

  // Keeps the reference height, for screens that are wide for their height, or else the reference width.
  bool MatchesHeight() const { return matchesHeight; }
  void SetMatchesHeight(bool matches);

  bool FillsScreen() const;
  void OnCreate() override;
  void Apply(DrawState& state) const override;

 private:
  friend class LayoutSystem;
  void Fit();

  FIELD_AS(MatchHeight, bool, matchesHeight);
};

}  // namespace kestrune
