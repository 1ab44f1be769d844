#!/usr/bin/env bash
# ./monkey [ACTIONS] [--seed 7] [--each 2500] [--jobs 4] [--trace] [--widgets] [--pictures]
# Uses the whole game at random, without a window, and reports what breaks.
#   --seed 7     the first seed; each has a player, a date and a server of its own
#   --each 2500  actions for each seed
#   --jobs 4     seeds side by side
#   --trace      prints every action
#   --widgets    lists how often each button was pressed, and how often something else was in the way
#   --pictures   writes the screen of a dead end into the temporary folder, as dead-end-SEED.png
# FLAVOUR=test ./monkey runs it under the sanitizers.
source "$(dirname "$(realpath "$0")")/tools/workshop.sh"
check_options "$@"
install_packages
build "${FLAVOUR:-play}" kestrune-monkey >&2
run "${FLAVOUR:-play}" kestrune-monkey "$@"
