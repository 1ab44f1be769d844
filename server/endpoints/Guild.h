#pragma once

namespace kestrune {

class Call;

// The master's office goes to the member with the most points; an empty guild ends.
void LeaveGuild(Call& call);

}  // namespace kestrune
