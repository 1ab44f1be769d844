# Shared by the commands of the project's folder: explains them, installs what is missing, builds and runs.
set -euo pipefail

command=$(realpath "$0") caller=$PWD
cd "$(dirname "${BASH_SOURCE[0]}")/.."

# A command's first comment explains it. Its first line is the usage, which names every option.
explain() { sed -n '2,/^[^#]/s/^# \?//p' "$command"; }
usage() { sed -n '2s/^# //p' "$command"; }
refuse() {
  echo "Usage: $(usage)" >&2
  exit 2
}

# check_options ARGUMENT...: answers --help, and refuses an option that the usage does not name.
check_options() {
  local argument
  for argument; do
    [ "$argument" != --help ] || { explain; exit; }
    [[ $argument != -* ]] || usage | tr -s ' []' '\n' | grep -xF -- "$argument" >/dev/null || refuse
  done
}

packages=(
  clang-19 clang-format-19 lld-19 llvm-19 libclang-rt-19-dev cmake ninja-build ccache pkg-config
  libsdl2-dev libsdl2-mixer-dev libgles-dev libegl-dev libgl1-mesa-dri
  libfreetype-dev libharfbuzz-dev libicu-dev librsvg2-dev libsndfile1-dev libpng-dev libastcenc-dev
  libfluidsynth-dev musescore-general-soundfont-small
  libgettextpo-dev fonts-noto-core fonts-noto-cjk fonts-noto-color-emoji
  libbox2d-dev librecast-dev nlohmann-json3-dev
  libcurl4-openssl-dev ca-certificates libboost-dev libssl-dev zlib1g-dev libzip-dev libsqlite3-dev
  libfmt-dev libgtest-dev libgmock-dev libbenchmark-dev
)

install_packages() {
  local missing
  mapfile -t missing < <(printf '%s\n' "${packages[@]}" | grep -vxFf <(
    dpkg-query -W -f='${db:Status-Status} ${Package}\n' "${packages[@]}" 2>/dev/null | sed -n 's/^installed //p'))
  [ ${#missing[@]} -eq 0 ] && return
  echo "Installing ${missing[*]}"
  apt_get update
  apt_get install -y --no-install-recommends "${missing[@]}"
}

# Waits while something else installs or updates, as a machine does that has just started.
apt_get() {
  local call=(env DEBIAN_FRONTEND=noninteractive LC_ALL=C apt-get "$@") errors
  [ "$(id -u)" -eq 0 ] || call=(sudo "${call[@]}")
  until errors=$("${call[@]}" 2>&1 >&3); do
    [[ $errors == *"Could not get lock"* ]] || { echo "$errors" >&2; exit 1; }
    echo "Waiting: ${errors%%$'\n'*}" >&2
    sleep 5
  done 3>&2
  # Without a network, an update only warns.
  [ -z "$errors" ] || echo "$errors" >&2
}

# build FLAVOUR TARGET...: the flavours are the presets of CMakePresets.json.
build() {
  local flavour=$1
  shift
  mkdir -p build
  cmake --preset "$flavour" >"build/$flavour.log" 2>&1 || { cat "build/$flavour.log"; exit 1; }
  cmake --build --preset "$flavour" ${JOBS:+-j "$JOBS"} --target "$@"
}

# run FLAVOUR PROGRAM ARGUMENT...: where the command was called, so that paths mean what they say there.
run() {
  local program=$PWD/build/$1/$2
  cd "$caller"
  exec "$program" "${@:3}"
}
