# Sourced by play, test and drive: installs what is missing, then builds a target. Says what it does, and why it stops.

packages="clang-16 libclang-rt-16-dev lld-16 cmake ninja-build ccache pkg-config
  libsdl2-dev libsdl2-image-dev libsdl2-ttf-dev libfribidi-dev libepoxy-dev libgl1-mesa-dri libegl1 libopenal-dev libbullet-dev libglm-dev libmeshoptimizer-dev
  libpugixml-dev nlohmann-json3-dev libsqlite3-dev libsqlitecpp-dev libcurl4-openssl-dev libre2-dev libsodium-dev zlib1g-dev
  libfluidsynth-dev fluidr3mono-gm-soundfont fonts-dosis fonts-dejavu-core fonts-wqy-microhei libgtest-dev libbenchmark-dev"

stop() {
  echo "$*" >&2
  exit 1
}

install_missing() {
  command -v dpkg-query >/dev/null || stop "This needs Debian 12 or a system like it: dpkg is missing."
  local missing="" p
  for p in $packages; do
    dpkg-query -W -f='${Status}' "$p" 2>/dev/null | grep -q 'install ok installed' || missing="$missing $p"
  done
  [ -z "$missing" ] && return
  local as="" by_hand="apt-get update && apt-get install --no-install-recommends$missing"
  if [ "$(id -u)" != 0 ]; then
    command -v sudo >/dev/null || stop "Packages are missing, and installing them needs root. As root: $by_hand"
    as=sudo
  fi
  echo "Installing:$missing"
  # shellcheck disable=SC2086
  { $as apt-get update -qq &&
    $as env DEBIAN_FRONTEND=noninteractive apt-get -o DPkg::Lock::Timeout=600 install -y -qq --no-install-recommends $missing >/dev/null; } ||
    stop "The packages can't be installed: is there a network? As root, by hand: $by_hand"
}

# build FOLDER TARGET OPTIONS...
build() {
  local folder=$1 target=$2
  shift 2
  [ -f "$folder/build.ninja" ] || echo "Preparing $folder"
  cmake -S . -B "$folder" -G Ninja -DCMAKE_CXX_COMPILER=clang++-16 "$@" >"$folder.log" 2>&1 || { cat "$folder.log" >&2; stop "cmake can't prepare the build."; }
  echo "Building $target"
  ninja -C "$folder" ${JOBS:+-j "$JOBS"} --quiet "$target" | sed "/^ninja: no work to do/d" || stop "The build failed."
}

# Models and sounds, once for all builds: what changed since the last time.
bake() { build_game assets; }

# build_game TARGET: as players get it.
build_game() { build build/play "$1" -DCMAKE_BUILD_TYPE=Release; }

# build_quick TARGET: for whoever changes something every minute. Tests and drive share all of it; only the engine is optimised.
build_quick() { build build/quick "$1" -DCMAKE_BUILD_TYPE=Debug -DCMAKE_CXX_FLAGS_DEBUG=-O2 -DGAME_OPTIONS=-O0; }
