#!/bin/sh
# Installs the packages listed in tools/packages.txt that are missing.
set -e
cd "$(dirname "$(readlink -f "$0")")"
missing=
for package in $(cat packages.txt); do
  dpkg-query -W -f '${Status}' "$package" 2>/dev/null | grep -q 'ok installed' || missing="$missing $package"
done
[ -z "$missing" ] && exit 0
echo "installing$missing" >&2
apt='env LC_ALL=C DEBIAN_FRONTEND=noninteractive apt-get -q'
[ "$(id -u)" = 0 ] || apt="sudo $apt"
# DPkg::Lock::Timeout makes `apt-get install` wait for other package managers. `apt-get update` has no such option, so
# retry it here.
until said=$($apt update 2>&1); do
  echo "$said" >&2
  case $said in *"Could not get lock"*) sleep 3 ;; *) exit 1 ;; esac
done
$apt install -y --no-install-recommends -o DPkg::Lock::Timeout=600 $missing >&2
